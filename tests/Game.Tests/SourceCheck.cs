using System.Runtime.CompilerServices;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Pelloria.Game.Tests;

/// <summary>
/// Finds tests for null in the game's code that do not see destroyed objects. A destroyed engine object is absent for
/// <c>== null</c> only: <c>?.</c>, <c>??</c>, <c>is null</c> and <c>is { }</c> on a stored one take it for alive.
/// </summary>
internal static class SourceCheck
{
    /// <summary>Usings that the build gives every file of the game.</summary>
    private const string Usings = """
        global using System; global using System.Collections.Generic; global using System.IO; global using System.Linq;
        global using System.Net.Http; global using System.Threading; global using System.Threading.Tasks;
        """;

    /// <summary>The folder with the game's code.</summary>
    internal static string Folder([CallerFilePath] string here = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../src/Game"));

    internal static List<string> CheckFolder(string folder)
    {
        var files = Directory
            .GetFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Select(file => (Name: Path.GetRelativePath(folder, file).Replace('\\', '/'), Path: file))
            .Where(file => !file.Name.Split('/').Any(step => step is "obj" or "bin"));
        return Check(files.Select(file => (file.Name, File.ReadAllText(file.Path))));
    }

    /// <returns>A line for each fault, such as <c>Part.cs:8: "?." on target: compare with == null or !=
    /// null</c>.</returns>
    internal static List<string> Check(IEnumerable<(string File, string Text)> sources)
    {
        var options = new CSharpParseOptions(LanguageVersion.Preview);
        var trees = sources
            .AsParallel()
            .AsOrdered()
            .Select(s => CSharpSyntaxTree.ParseText(s.Text, options, s.File))
            .ToArray();
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!)
            .Split(Path.PathSeparator)
            .Where(f => !Path.GetFileName(f).StartsWith("Pelloria.Game", StringComparison.Ordinal))
            .Select(f => MetadataReference.CreateFromFile(f));
        var compilation = CSharpCompilation.Create(
            "check",
            [.. trees, CSharpSyntaxTree.ParseText(Usings, options)],
            libraries,
            new CSharpCompilationOptions(
                OutputKind.DynamicallyLinkedLibrary,
                nullableContextOptions: NullableContextOptions.Enable,
                allowUnsafe: true
            )
        );
        return [.. trees.AsParallel().AsOrdered().SelectMany(tree => Check(tree, compilation))];
    }

    private static List<string> Check(SyntaxTree tree, CSharpCompilation compilation)
    {
        List<string> found = [];
        SemanticModel? model = null;
        foreach (var node in tree.GetRoot().DescendantNodes())
        {
            if (FindTestForNull(node) is not var (tested, sign))
                continue;
            model ??= compilation.GetSemanticModel(tree);
            if (!IsEngineObject(model.GetTypeInfo(tested).Type))
                continue;
            if (sign == "is { }" && !IsStored(model.GetSymbolInfo(tested).Symbol))
                continue;

            var line = tree.GetLineSpan(node.Span).StartLinePosition.Line + 1;
            found.Add($"{tree.FilePath}:{line}: \"{sign}\" on {tested}: compare with == null or != null");
        }

        return found;
    }

    /// <summary>What a piece of code tests for null, and by which sign; null if it tests nothing.</summary>
    private static (ExpressionSyntax Tested, string Sign)? FindTestForNull(SyntaxNode node) =>
        node switch
        {
            ConditionalAccessExpressionSyntax access => (access.Expression, "?."),
            BinaryExpressionSyntax { RawKind: (int)SyntaxKind.CoalesceExpression } choice => (choice.Left, "??"),
            AssignmentExpressionSyntax { RawKind: (int)SyntaxKind.CoalesceAssignmentExpression } filling => (
                filling.Left,
                "??="
            ),
            IsPatternExpressionSyntax test when IsNull(test.Pattern) => (test.Expression, "is null"),
            IsPatternExpressionSyntax { Pattern: UnaryPatternSyntax not } test when IsNull(not.Pattern) => (
                test.Expression,
                "is not null"
            ),
            IsPatternExpressionSyntax { Pattern: RecursivePatternSyntax { Type: null } } test => (
                test.Expression,
                "is { }"
            ),
            _ => null,
        };

    private static bool IsNull(PatternSyntax pattern) =>
        pattern is ConstantPatternSyntax { Expression.RawKind: (int)SyntaxKind.NullLiteralExpression };

    private static bool IsEngineObject(ITypeSymbol? type)
    {
        if (type is ITypeParameterSymbol parameter)
            return parameter.ConstraintTypes.Any(IsEngineObject);
        for (var current = type; current is not null; current = current.BaseType)
            if (current is { Name: "EngineObject", ContainingNamespace.Name: "Engine" })
                return true;
        return false;
    }

    /// <summary>
    /// Look-ups of the engine never hand out a destroyed object; the game's own fields may still hold one.
    /// </summary>
    private static bool IsStored(ISymbol? symbol) =>
        symbol is IFieldSymbol or IPropertySymbol && symbol.ContainingAssembly.Name != "Pelloria.Engine";
}
