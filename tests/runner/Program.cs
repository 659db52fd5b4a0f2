using Xunit.Runner.InProc.SystemConsole;

namespace Cloverfold.Tests;

/// <summary>Runs all tests, or inside one that plays the game: only that.</summary>
static class Program
{
    // Not async, and nothing of the test framework here: a play test starts through this method and must start fast.
    static int Main(string[] arguments) =>
        arguments is [PlayTestProcess.Argument, ..] ? PlayTestProcess.Inside(arguments) : RunAll(arguments);

    static int RunAll(string[] arguments) => ConsoleRunner.Run(arguments).GetAwaiter().GetResult();
}
