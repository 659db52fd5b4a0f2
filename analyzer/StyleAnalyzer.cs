/*
 * Reports two breaches of style: a body that starts on the line of its `if`, `else`, `for`,
 * `foreach`, `while`, `using`, `lock` or `fixed`, and a private field whose name has an underscore
 * as its first or second character. Initialize registers CheckLine for syntax nodes and
 * CheckPrefix for field symbols, which know their accessibility.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Vantor.Analyzer;

/// <summary>Keeps one style for statements and private fields. The stock analyzers can do that too, but take half as long as the compiler.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class StyleAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor line = new(
        "VE0002", "Statement on the line of its condition", "Move what follows '{0}' to a line of its own",
        "Style", DiagnosticSeverity.Error, isEnabledByDefault: true);
    static readonly DiagnosticDescriptor prefix = new(
        "VE0003", "Private field with a prefix", "Private fields have no prefix here: write '{0}' in place of '{1}'",
        "Style", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = ImmutableArray.Create(line, prefix);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxNodeAction(CheckLine,
            SyntaxKind.IfStatement, SyntaxKind.ElseClause, SyntaxKind.ForStatement, SyntaxKind.ForEachStatement, SyntaxKind.ForEachVariableStatement,
            SyntaxKind.WhileStatement, SyntaxKind.UsingStatement, SyntaxKind.LockStatement, SyntaxKind.FixedStatement);
        context.RegisterSymbolAction(CheckPrefix, SymbolKind.Field);
    }

    static void CheckLine(SyntaxNodeAnalysisContext context)
    {
        // The last child statement is the body: conditions and declarations are no statements, and
        // the `else` of an `if` is a clause.
        var body = context.Node.ChildNodes().OfType<StatementSyntax>().Last();
        // An empty body may stay on the line, and so may the `if` of an `else if`, which gets a
        // visit of its own.
        bool mayFollow = body is EmptyStatementSyntax or BlockSyntax { Statements.Count: 0 } || context.Node is ElseClauseSyntax && body is IfStatementSyntax;
        // Roslyn attaches a line end to the token before it, here often the `)` of the condition.
        if (!mayFollow && !body.GetFirstToken().GetPreviousToken().TrailingTrivia.Any(SyntaxKind.EndOfLineTrivia))
            context.ReportDiagnostic(Diagnostic.Create(line, body.GetLocation(), context.Node.GetFirstToken().Text));
    }

    static void CheckPrefix(SymbolAnalysisContext context)
    {
        // Without an underscore, IndexOf gives -1 and plain is the whole name. Both `_count` and
        // `m_count` give `count`, while `_` leaves nothing to suggest and is passed over.
        string name = context.Symbol.Name, plain = name.Substring(name.IndexOf('_') + 1);
        if (context.Symbol is { DeclaredAccessibility: Accessibility.Private, IsImplicitlyDeclared: false } && name.IndexOf('_') is 0 or 1 && plain != "")
            context.ReportDiagnostic(Diagnostic.Create(prefix, context.Symbol.Locations[0], plain, name));
    }
}
