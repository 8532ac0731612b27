/*
 * Turns a codegen spec file into a table of native methods, so that a call can be answered without
 * a handwritten result. React Native's own parser reads the file, and each method's signature is
 * then reduced to whether it returns a promise, how many parameters it has and a default result.
 * Aliases are looked up per module, so each module's own map travels down through the recursion.
 */
import { createRequire } from 'node:module';

import type { Method, Methods } from './package-methods';

/** A type as React Native's codegen parser describes it. */
interface Type {
  type: string;
  name?: string;
  elementType?: Type;
  typeAnnotation?: Type;
  returnTypeAnnotation?: Type;
  params?: unknown[];
  properties?: { name: string; optional: boolean; typeAnnotation: Type }[];
}
interface Specification {
  type: string;
  moduleName: string;
  aliasMap: Record<string, Type>;
  spec: { methods: { name: string; typeAnnotation: Type }[] };
}
interface Parser {
  parseFile(file: string): { modules: Record<string, Specification> };
}

const require = createRequire(import.meta.url);
const loadParser = (language: 'typescript/parser' | 'flow/parser') =>
  require(`@react-native/codegen/lib/parsers/${language}`) as Record<string, new () => Parser>;
const { TypeScriptParser } = loadParser('typescript/parser');
const { FlowParser } = loadParser('flow/parser');

/** Returns the simplest value of a type, such as false, 0 or an empty string. */
function getDefaultValue(type: Type | undefined, aliases: Record<string, Type>): unknown {
  switch (type?.type) {
    case 'BooleanTypeAnnotation':
      return false;
    case 'NumberTypeAnnotation':
    case 'DoubleTypeAnnotation':
    case 'Int32TypeAnnotation':
    case 'FloatTypeAnnotation':
      return 0;
    case 'StringTypeAnnotation':
      return '';
    case 'ArrayTypeAnnotation':
      return [];
    case 'GenericObjectTypeAnnotation':
      return {};
    // An alias that is missing from the map ends as null, through the default case.
    case 'TypeAliasTypeAnnotation':
      return getDefaultValue(aliases[type.name ?? ''], aliases);
    case 'ObjectTypeAnnotation':
      return Object.fromEntries(
        (type.properties ?? [])
          .filter(({ optional }) => !optional)
          .map((each) => [each.name, getDefaultValue(each.typeAnnotation, aliases)]),
      );
    default:
      return null;
  }
}

function toMethod({ returnTypeAnnotation: returnType, params = [] }: Type, aliases: Record<string, Type>): Method {
  // A promise is described by what it resolves to: `Promise<boolean>` gives `isAsync` true and the
  // default false.
  const isAsync = returnType?.type === 'PromiseTypeAnnotation';
  return { isAsync, argumentCount: params.length, defaultValue: getDefaultValue(isAsync ? returnType.elementType : returnType, aliases) };
}

/** Returns the native modules that a codegen spec file describes. */
export function readSpecification(file: string): [string, Methods][] {
  const Language = file.endsWith('.js') ? FlowParser : TypeScriptParser;
  // The cast in `loadParser` hides a missing export, which would be undefined here.
  if (!Language) throw new Error('The codegen parsers have changed');
  return Object.values(new Language().parseFile(file).modules)
    .filter(({ type }) => type === 'NativeModule')
    .map(({ moduleName, spec, aliasMap }) => [
      moduleName,
      new Map(spec.methods.map(({ name, typeAnnotation }) => [name, toMethod(typeAnnotation.typeAnnotation ?? typeAnnotation, aliasMap)])),
    ]);
}
