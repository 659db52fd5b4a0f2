/*
 * Checks how hooks, the creation of the first scene and the start of its components follow one
 * another, by letting them append words to one log that is compared after a single frame.
 */
using System.Reflection;

namespace Cloverfold.Tests;

public class StartHookTests
{
    static readonly List<string> log = [];

    [AtStart(StartPhase.BeforeFirstScene)] static void Beta() => log.Add("beta");
    [AtStart(StartPhase.BeforeFirstScene)] static void Alpha() => log.Add("alpha");
    /// <summary>
    /// Order -1 goes before the two hooks without a number, which then run by name, Alpha before
    /// Beta, against their order here.
    /// </summary>
    [AtStart(StartPhase.BeforeFirstScene, -1)] static void Zero() => log.Add("zero");

    [AtStart(StartPhase.AfterFirstScene)]
    static class Listener
    {
        static Listener() => log.Add("listener");
    }

    class Window : SceneComponent
    {
        protected override void WhenCreated() => log.Add("created");
        protected override void WhenStarted() => log.Add("started");
    }

    [PlayTest(InOwnProcess = true)]
    public void Hooks_run_by_order_and_name_around_the_first_scene_before_anything_starts()
    {
        GameLoop.Start([Assembly.GetExecutingAssembly()], () => new SceneObject("window", typeof(Window)));
        GameLoop.Frame(0.01f);
        Assert.Equal("zero, alpha, beta, created, listener, started", string.Join(", ", log));
    }
}
