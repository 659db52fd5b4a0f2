using System.Runtime.CompilerServices;
using Xunit.v3;

namespace Cloverfold.Tests;

/// <summary>
/// Marks a test that runs the game. Each runs in a process of its own, so it may change all static state. Rows of InlineData make a
/// test each. Inside, <see cref="GameUnderTest.Play"/> does what a player does.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
[XunitTestCaseDiscoverer(typeof(PlayTestDiscoverer))]
public sealed class PlayTestAttribute([CallerFilePath] string file = null, [CallerLineNumber] int line = -1) : FactAttribute(file, line)
{
    /// <summary>Plays on the game's own content instead of an empty folder.</summary>
    public bool WithGameContent { get; set; }
}
