/*
 * Reports an error where `?.`, `??`, `??=`, `is null` or `is not null` tests a value whose static
 * type is EngineObject or derives from it. Initialize tells Roslyn which operations to pass to
 * Check, which picks out the tested value and asks IsEngineObject about its type. The methods
 * change no shared state, so Check may run on several threads at once.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Vantor.Analyzer;

/// <summary>
/// A destroyed engine object equals null, but only `==` and `!=` see that. The other null tests of C# treat it as alive, so they are errors. Where
/// that is intended, cast to object first.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class NullTestAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new(
        "VE0001", "Null test that takes a destroyed engine object for alive",
        "'{0}' does not see that this {1} may be destroyed: compare with '== null' or '!= null'",
        "Engine", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = ImmutableArray.Create(rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(Check,
            OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.CoalesceAssignment, OperationKind.IsPattern);
    }

    static void Check(OperationAnalysisContext context)
    {
        // Each arm yields the tested operand and the text for the message. The last one yields
        // null, so a pattern such as `is Seed` goes unreported. After a cast to object the
        // operand's type is object, which IsEngineObject turns down.
        var (tested, form) = context.Operation switch
        {
            IConditionalAccessOperation access => (access.Operation, "?."),
            ICoalesceOperation coalesce => (coalesce.Value, "??"),
            ICoalesceAssignmentOperation assignment => (assignment.Target, "??="),
            IIsPatternOperation { Pattern: var pattern } test when IsNull(pattern) => (test.Value, "is null"),
            IIsPatternOperation { Pattern: INegatedPatternOperation { Pattern: var pattern } } test when IsNull(pattern) => (test.Value, "is not null"),
            _ => (null, ""),
        };
        if (tested?.Type is { } type && IsEngineObject(type))
            context.ReportDiagnostic(Diagnostic.Create(rule, tested.Syntax.GetLocation(), form, type.Name));
    }

    /// <summary>
    /// An Optional without a value also has a null Value, so HasValue must be true as well.
    /// </summary>
    static bool IsNull(IPatternOperation pattern) =>
        pattern is IConstantPatternOperation { Value.ConstantValue: { HasValue: true, Value: null } };

    static bool IsEngineObject(ITypeSymbol type)
    {
        // Constraints are followed recursively: with `T : U` and `U : EngineObject`, T counts too.
        if (type is ITypeParameterSymbol parameter)
        {
            foreach (var constraint in parameter.ConstraintTypes)
                if (IsEngineObject(constraint))
                    return true;
            return false;
        }
        // The name is compared first, so an array, which has an empty name and no namespace, does
        // not reach ContainingNamespace.
        for (var at = type; at != null; at = at.BaseType)
            if (at.Name == "EngineObject" && at.ContainingNamespace.ToDisplayString() == "Vantor.Engine")
                return true;
        return false;
    }
}
