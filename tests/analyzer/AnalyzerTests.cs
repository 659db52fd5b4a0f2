using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Vantor.Analyzer;

namespace Cloverfold.Tests;

public class AnalyzerTests
{
    const string NullTests = """
        using Vantor.Engine;
        class Case<T>(SceneObject thing, SceneObject other, T generic, string text) where T : SceneComponent
        {
            object A => thing?.ToString(); // wrong
            object B => thing ?? other; // wrong
            object C => thing ??= other; // wrong
            object D => thing is null; // wrong
            object E => generic is not null; // wrong
            object F => thing == null;
            object G => (object)thing is null;
            object H => text?.Length ?? 0;
        }
        """;

    const string Style = """
        class Case
        {
            int s_count; // wrong
            int _count; // wrong
            int count;
            public int _known;
            void Run()
            {
                if (count > 0) return; // wrong
                if (count > 1) { count++; } // wrong
                if (count > 2)
                    count++;
                else if (count > 3)
                    count--;
                else count = 0; // wrong
                while (count++ < 4) { }
            }
        }
        """;

    [Theory]
    [InlineData(typeof(NullTestAnalyzer), NullTests)]
    [InlineData(typeof(StyleAnalyzer), Style)]
    public async Task The_marked_lines_are_errors(Type analyzer, string code)
    {
        var references = new List<MetadataReference> { MetadataReference.CreateFromFile(typeof(EngineObject).Assembly.Location) };
        foreach (var path in ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")).Split(Path.PathSeparator))
            if (Path.GetFileName(path).StartsWith("System."))
                references.Add(MetadataReference.CreateFromFile(path));
        var compilation = CSharpCompilation.Create("test", [CSharpSyntaxTree.ParseText(code)], references, new(OutputKind.DynamicallyLinkedLibrary));
        Assert.DoesNotContain(compilation.GetDiagnostics(), found => found.Severity == DiagnosticSeverity.Error);

        var errors = await compilation.WithAnalyzers(ImmutableArray.Create((DiagnosticAnalyzer)Activator.CreateInstance(analyzer))).GetAnalyzerDiagnosticsAsync();

        var lines = code.Split('\n');
        for (int i = 0; i < lines.Length; i++)
            Assert.Equal(lines[i].EndsWith("// wrong"), errors.Any(error => error.Location.GetLineSpan().StartLinePosition.Line == i));
    }
}
