using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Vantor.Analyzer;

namespace Cloverfold.Tests;

public class NullTestAnalyzerTests
{
    const string Code = """
        using Vantor.Engine;
        class Case<T>(SceneObject thing, SceneObject other, T generic, string text) where T : SceneComponent
        {
            object A => thing?.ToString(); // blind
            object B => thing ?? other; // blind
            object C => thing ??= other; // blind
            object D => thing is null; // blind
            object E => generic is not null; // blind
            object F => thing == null;
            object G => (object)thing is null;
            object H => text?.Length ?? 0;
        }
        """;

    [Fact]
    public async Task Null_tests_blind_to_destruction_are_errors()
    {
        var references = new List<MetadataReference> { MetadataReference.CreateFromFile(typeof(EngineObject).Assembly.Location) };
        foreach (var path in ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")).Split(Path.PathSeparator))
            if (Path.GetFileName(path).StartsWith("System."))
                references.Add(MetadataReference.CreateFromFile(path));
        var compilation = CSharpCompilation.Create("test", [CSharpSyntaxTree.ParseText(Code)], references, new(OutputKind.DynamicallyLinkedLibrary));
        Assert.DoesNotContain(compilation.GetDiagnostics(), found => found.Severity == DiagnosticSeverity.Error);

        var errors = await compilation.WithAnalyzers(ImmutableArray.Create<DiagnosticAnalyzer>(new NullTestAnalyzer())).GetAnalyzerDiagnosticsAsync();

        var lines = Code.Split('\n');
        for (int i = 0; i < lines.Length; i++)
            Assert.Equal(lines[i].EndsWith("// blind"), errors.Any(error => error.Location.GetLineSpan().StartLinePosition.Line == i));
    }
}
