import RenderHtmlSource, {
  HTMLContentModel,
  HTMLElementModel,
  type MixedStyleDeclaration,
  type RenderHTMLProps as RendererProps,
} from '@native-html/render';
import { memo, useMemo } from 'react';
import { useWindowDimensions } from 'react-native';

import { FONT_FAMILY, FontWeights, TEXT_FONT, colors } from './tokens';

type TableTag = 'thead' | 'tbody' | 'tr' | 'th' | 'td';

interface RenderHTMLProps extends Omit<Partial<RendererProps>, 'source'> {
  body?: string;
  tableStyles?: Partial<Record<TableTag, MixedStyleDeclaration>>;
  /** Keeps <br> an inline element, as in standard HTML, instead of a block. */
  ignoreCustomBrNode?: boolean;
  enableProperListFormatting?: boolean;
}

/** HTML from the server is rendered in this font, whichever fonts the HTML names. */
const systemFonts = [TEXT_FONT];
const fonts = { 'sans-serif': FONT_FAMILY, serif: FONT_FAMILY, monospace: FONT_FAMILY };
const textSettings = { allowFontScaling: false };
const baseStyle: MixedStyleDeclaration = {
  fontFamily: 'sans-serif',
  fontSize: 14,
  lineHeight: 21,
  fontWeight: FontWeights.REGULAR,
  color: colors.gray.extraDark,
};

const fontElement = HTMLElementModel.fromCustomModel({
  tagName: 'font',
  contentModel: HTMLContentModel.textual,
  mixedUAStyles: { color: 'green' },
});
const blockBreak = HTMLElementModel.fromCustomModel({ tagName: 'br', contentModel: HTMLContentModel.block });
const standardElements = { font: fontElement };
const elementsWithBlockBreak = { font: fontElement, br: blockBreak };

const line = { width: 1, color: colors.neutral.black };

function defaultTagStyles(tableStyles: RenderHTMLProps['tableStyles'], isListFormatted: boolean): Record<string, MixedStyleDeclaration> {
  const bold: MixedStyleDeclaration = { fontWeight: FontWeights.BOLD };
  const list: MixedStyleDeclaration = { listStyleType: 'none', margin: 0, padding: 0, paddingLeft: 10, marginBottom: 8 };
  const cell: MixedStyleDeclaration = { flex: 1, borderRightWidth: line.width, borderRightColor: line.color, padding: 6 };
  return {
    p: { margin: 0 },
    ul: isListFormatted ? list : { listStyleType: 'none', margin: 0, padding: 0 },
    ...(isListFormatted && { ol: list, li: { marginBottom: 6 } }),
    b: bold,
    strong: bold,
    table: {
      borderTopWidth: line.width,
      borderTopColor: line.color,
      borderLeftWidth: line.width,
      borderLeftColor: line.color,
      marginVertical: 16,
    },
    thead: { ...tableStyles?.thead },
    tbody: { ...tableStyles?.tbody },
    tr: { borderBottomWidth: line.width, borderBottomColor: line.color, flexDirection: 'row', ...tableStyles?.tr },
    th: { ...cell, ...bold, ...tableStyles?.th },
    td: { ...cell, ...tableStyles?.td },
  };
}

export function RenderHTMLComponent({
  body = '',
  contentWidth,
  tagsStyles,
  tableStyles,
  ignoreCustomBrNode = false,
  enableProperListFormatting = false,
  ...props
}: RenderHTMLProps) {
  const { width } = useWindowDimensions();
  const source = useMemo(() => ({ html: body }), [body]);
  // Memoised, because the renderer rebuilds its whole engine for each new styles object.
  const mergedStyles = useMemo(
    () => ({ ...defaultTagStyles(tableStyles, enableProperListFormatting), ...tagsStyles }),
    [tagsStyles, tableStyles, enableProperListFormatting],
  );
  if (!body) return null;
  return (
    <RenderHtmlSource
      baseStyle={baseStyle}
      contentWidth={contentWidth ?? width}
      customHTMLElementModels={ignoreCustomBrNode || enableProperListFormatting ? standardElements : elementsWithBlockBreak}
      defaultTextProps={textSettings}
      enableCSSInlineProcessing
      enableExperimentalBRCollapsing={enableProperListFormatting}
      enableExperimentalGhostLinesPrevention={enableProperListFormatting}
      source={source}
      systemFonts={systemFonts}
      fallbackFonts={fonts}
      tagsStyles={mergedStyles}
      {...props}
    />
  );
}

/** Renders HTML from the server with the fonts and colours of the app. */
export const RenderHTML = memo(RenderHTMLComponent);
