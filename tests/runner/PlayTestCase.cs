using System.Threading;
using Xunit.Sdk;
using Xunit.v3;

namespace Cloverfold.Tests;

/// <summary>A test case that is run by <see cref="PlayTestProcess"/> instead of in this process.</summary>
public sealed class PlayTestCase : XunitTestCase, ISelfExecutingXunitTestCase
{
    int row;

    [Obsolete("For the test framework only")]
    public PlayTestCase() { }

    public PlayTestCase(IXunitTestMethod method, string name, string id, bool @explicit, string skipReason, int row)
        : base(method, name, id, @explicit, skipReason: skipReason) => this.row = row;

    public async ValueTask<RunSummary> Run(ExplicitOption explicitOption, IMessageBus bus, object[] constructorArguments,
        ExceptionAggregator aggregator, CancellationTokenSource cancellation, ParallelMode parallelMode, ExecutionScheduler scheduler,
        FixtureMappingManager fixtures) =>
        await new CaseRunner().Run(this, await CreateTests(), bus, aggregator, cancellation, parallelMode, scheduler,
            TestCaseDisplayName, SkipReason, explicitOption, constructorArguments, fixtures);

    protected override void Serialize(IXunitSerializationInfo info)
    {
        base.Serialize(info);
        info.AddValue(nameof(row), row);
    }

    protected override void Deserialize(IXunitSerializationInfo info)
    {
        base.Deserialize(info);
        row = info.GetValue<int>(nameof(row));
    }

    sealed class CaseRunner : XunitTestCaseRunner
    {
        protected override ValueTask<RunSummary> RunTest(XunitTestCaseRunnerContext context, IXunitTest test) =>
            new TestRunner().Run(test, context.MessageBus, context.ConstructorArguments, context.ExplicitOption, context.Aggregator.Clone(),
                context.CancellationTokenSource, context.ParallelMode, context.Scheduler, context.BeforeAfterTestAttributes, context.CaseFixtureMappings);
    }

    sealed class TestRunner : XunitTestRunner
    {
        // The test class is created in the process that plays the test.
        protected override bool IsTestClassCreatable(XunitTestRunnerContext context) => false;

        protected override async ValueTask<TimeSpan> InvokeTest(XunitTestRunnerContext context, object instance)
        {
            var start = System.Diagnostics.Stopwatch.GetTimestamp();
            await context.Aggregator.RunAsync(
                () => PlayTestProcess.Run(context.Method, ((PlayTestCase)context.Test.TestCase).row, context.CancellationTokenSource.Token));
            return System.Diagnostics.Stopwatch.GetElapsedTime(start);
        }
    }
}
