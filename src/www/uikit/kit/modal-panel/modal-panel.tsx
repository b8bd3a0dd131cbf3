/*
 * Puts together a panel with a toolbar, a body and a loading veil. The header buttons take their
 * actions from the panel's props first and fall back to the view controls from context, which also
 * tell them at which widths to show. A text title does double duty: it is drawn as a heading and
 * gives its id to the dialog around the panel. The root element can take focus, so that opening
 * the panel can move the focus to it.
 */
import { type ReactNode, useId, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { EntityBlock } from "#www/uikit/kit/entity-block/entity-block.tsx";
import { MediaIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { Cell, Layout, type LayoutProps } from "#www/uikit/kit/layout/layout.tsx";
import { mediaBlock, mediaHidden, textBlock, textContainerBlock } from "#www/uikit/kit/layout/layout-blocks.ts";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import type { Props } from "#www/uikit/props.ts";
import { Autofocus } from "#www/uikit/services/focus/autofocus.tsx";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { CloseAppButton } from "./close-app-button.tsx";
import { useDialogName } from "./use-dialog-name.ts";
import "./modal-panel.css";

const block = uiBlock("modal-panel");
/**
 * Back and close ask for the same offset, so their order by Tab follows the order in the document.
 */
const headerTabIndexOffset = 900;

export type ModalPanelProps = Props<{
  /** A text becomes a centred heading; an element is drawn as it is. */
  title?: ReactNode;
  children?: ReactNode;
  autoheight?: boolean;
  restrictWidth?: boolean;
  borderlessHeader?: boolean;
  noHeaderOnDesktop?: boolean;
  noHeader?: boolean;
  withoutBack?: boolean;
  withoutClose?: boolean;
  onlyClose?: boolean;
  showCloseOnMobile?: boolean;
  headerRightAddon?: ReactNode;
  responsiveFor?: "mobile" | "tablet";
  loading?: boolean;
  loaderARIALabel?: string;
  onClose?: () => void;
  onBack?: () => void;
  onCloseApp?: () => void;
  testTag?: string;
}>;

/**
 * Goes back by the panel's `onBack`, or by the view's own `back` when none is given. The view's
 * `backMedia` sets the widths if it can go back; otherwise `responsiveFor` is the upper bound.
 */
function BackButton({ responsiveFor = "mobile", withoutBack, onBack }: ModalPanelProps) {
  const { canBack, backMedia, back } = useViewControls();
  return (
    <MediaIconButton
      iconId="arrow-left-outline"
      rtlSupport
      hidden={withoutBack}
      hoverable
      tabIndex={useGetTabIndex()(headerTabIndexOffset)}
      ARIALabel={i18n("common.back")}
      data-test-tag="modal-back"
      onClick={onBack ?? back}
      media={canBack ? backMedia : mediaBlock({ max: responsiveFor })}
      mediaBehaviour={mediaHidden}
    />
  );
}

/**
 * Chooses between two buttons: one that minimises an embedded view and also listens for Escape,
 * and the ordinary cross.
 */
function CloseButton(props: ModalPanelProps) {
  const { responsiveFor = "mobile", autoheight, headerRightAddon, showCloseOnMobile } = props;
  const controls = useViewControls();
  const tabIndex = useGetTabIndex()(headerTabIndexOffset);
  const onClose = props.onClose ?? controls.close;
  // With `hideClose` set, `CloseAppButton` returns null. Testing it here as well sends such a view
  // on to the ordinary button instead of leaving the corner empty.
  if (controls.embedButton && controls.newHeader && !controls.hideClose) {
    // A panel with `autoheight` is closed by this button through `onClose`. Any other panel calls
    // `onCloseApp`, or the view's `closeApp` when that is not given.
    return (
      <CloseAppButton
        hoverable
        tabIndex={tabIndex}
        ARIALabel={i18n("common.minimize")}
        onClick={autoheight ? onClose : (props.onCloseApp ?? controls.closeApp)}
        media={mediaBlock({ max: responsiveFor })}
        mediaBehaviour={mediaHidden}
      />
    );
  }
  // When the view can go back, or the caller wants the cross on mobile, the view's own rule
  // applies. Otherwise the cross is bound from `responsiveFor` upwards, while the back button is
  // bound up to it: with the default, one gets a minimum of "mobile" and the other a maximum.
  const followsView = controls.canBack || showCloseOnMobile;
  return (
    <MediaIconButton
      iconId="close-outline"
      hidden={props.withoutClose}
      hoverable
      tabIndex={tabIndex}
      ARIALabel={i18n("common.close")}
      data-test-tag="modal-close"
      onClick={onClose}
      // Beside another control the button shows at every width.
      {...(!headerRightAddon && {
        media: followsView ? controls.closeMedia : mediaBlock({ min: responsiveFor }),
        mediaBehaviour: mediaHidden,
      })}
    />
  );
}

/** The frame of a dialog or side panel: header, content, loading veil. */
export function ModalPanel(props: ModalPanelProps) {
  const { title, children, loading = false, loaderARIALabel = i18n("common.loading") } = props;
  const ref = useRef<HTMLDivElement>(null);
  // A generated id keeps the headings of several open panels distinct, so each dialog points at
  // its own.
  const titleId = useId();
  const isTextTitle = typeof title === "string";
  // With an element as title there is no heading that carries the id, so undefined is passed and
  // the dialog is left unnamed by this hook. A dialog that already has an `aria-label` keeps it.
  useDialogName(ref, isTextTitle ? titleId : undefined);
  // The container has a tab index of -1, so script can focus it but Tab skips it. The children
  // stay mounted during loading and keep their state; the loader is a sibling placed after them,
  // not a replacement.
  return (
    <Autofocus focusRef={ref} focusToContainer apathetic>
      <div
        ref={ref}
        tabIndex={-1}
        className={block({
          autoheight: props.autoheight,
          "restrict-width": props.restrictWidth,
          "borderless-header": props.borderlessHeader,
          "no-header-on-desktop": props.noHeaderOnDesktop,
          "no-header": props.noHeader,
        })}
        data-test-tag={props.testTag}
      >
        <EntityBlock
          className={block("toolbar")}
          contentStartPadding="s"
          contentEndPadding="s"
          fullHeight={!isTextTitle}
          leftAddon={!props.onlyClose && <BackButton {...props} />}
          rightAddon={
            <>
              {props.headerRightAddon}
              <Cell align="center">
                <CloseButton {...props} />
              </Cell>
            </>
          }
        >
          {isTextTitle ? (
            <h2 id={titleId} className={textContainerBlock.mix(textBlock({ align: "center", leading: true }))}>
              {title}
            </h2>
          ) : (
            title
          )}
        </EntityBlock>
        <Layout direction="column" grow relative className={block("body")}>
          <Layout direction="column" grow>
            {children}
          </Layout>
          <Loader visible={loading} ARIALabel={loaderARIALabel} />
        </Layout>
      </div>
    </Autofocus>
  );
}

/**
 * The caller's props come after the defaults and can override `direction` and `grow`. The class
 * name is taken out first, so it is added to the block's class rather than replacing it.
 */
export const ModalPanelContent = ({ className, ...rest }: LayoutProps) => (
  <Layout direction="column" grow {...rest} className={block("content").mix(className)} />
);
