using System.Runtime.CompilerServices;
using Xunit.v3;

namespace Cloverfold.Tests;

/// <summary>
/// Marks a test that runs the game, in another process. It may change all static state, which is put back before the next test of its
/// class. Rows of InlineData make a test each. Inside, <see cref="GameUnderTest.Play"/> does what a player does.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
[XunitTestCaseDiscoverer(typeof(PlayTestDiscoverer))]
public sealed class PlayTestAttribute([CallerFilePath] string file = null, [CallerLineNumber] int line = -1) : FactAttribute(file, line)
{
    /// <summary>Plays on the game's own content instead of an empty folder.</summary>
    public bool WithGameContent { get; set; }

    /// <summary>Starts a new process for the test, in which no static constructor has run yet.</summary>
    public bool InOwnProcess { get; set; }
}
