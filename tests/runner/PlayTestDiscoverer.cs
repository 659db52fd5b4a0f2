using System.Reflection;
using Xunit.Sdk;
using Xunit.v3;

namespace Cloverfold.Tests;

/// <summary>Makes a test case of each row of data, or a single one.</summary>
public sealed class PlayTestDiscoverer : IXunitTestCaseDiscoverer
{
    public ValueTask<IReadOnlyCollection<IXunitTestCase>> Discover(
        ITestFrameworkDiscoveryOptions options, IXunitTestMethod method, IFactAttribute fact)
    {
        var cases = new List<IXunitTestCase>();
        foreach (var row in Rows(method.Method))
        {
            var details = TestIntrospectionHelper.GetTestCaseDetails(options, method, fact, row);
            cases.Add(new PlayTestCase(details.ResolvedTestMethod, details.TestCaseDisplayName, details.UniqueID, details.Explicit,
                details.SkipReason, cases.Count));
        }
        return new(cases);
    }

    /// <summary>The arguments of each case, in the same order in all processes.</summary>
    internal static List<object[]> Rows(MethodInfo method)
    {
        var rows = new List<object[]>();
        foreach (var data in method.GetCustomAttributes<InlineDataAttribute>())
            rows.Add(data.Data);
        if (rows.Count == 0)
            rows.Add([]);
        return rows;
    }
}
