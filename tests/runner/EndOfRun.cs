[assembly: AssemblyFixture(typeof(Cloverfold.Tests.EndOfRun))]

namespace Cloverfold.Tests;

/// <summary>Ends the processes of the play tests with the last test. Later would be too late: the test framework gives this program only a second to end.</summary>
public sealed class EndOfRun : IDisposable
{
    public void Dispose() => PlayTestProcess.EndAll();
}
