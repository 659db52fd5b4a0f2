/*
 * Checks how graphs run, fail, pause, share variables and are checked for mistakes in their text.
 * Most tests start rows with Written.Run, let frames or seconds pass and compare the words that
 * nodes left in NoteAction.Log. The nested nodes are made for this and are named in rows with the
 * prefix GraphTests. The tests on blackboards compare variables directly, and the last one reads
 * the problems that ContentChecks reports.
 */
namespace Cloverfold.Tests;

public class GraphTests
{
    public class Doubling : FlowNode
    {
        protected override void RegisterPorts()
        {
            var number = ValueInput("Number", 1);
            // The value is computed when a reader asks for it, so the node needs no flow through
            // it.
            ValueOutput("Twice", () => 2 * number.value);
        }
    }

    public class NoteInput : FlowNode
    {
        protected override void RegisterPorts()
        {
            var (text, output) = (ValueInput("Text", "default"), FlowOutput("Out"));
            FlowInput("In", flow =>
            {
                NoteAction.Log.Add(text.value);
                output.Call(flow);
            });
        }
    }

    public class SlowNode : LatentNode
    {
        protected override IEnumerator Invoke()
        {
            yield return Yield.Seconds(1);
        }

        /// <summary>
        /// Writes at the end and not at the start, so the log tells a wait that ran out from one
        /// that was cut off.
        /// </summary>
        protected override void OnEnded(bool isInterrupted) => NoteAction.Log.Add(isInterrupted ? "interrupted" : "ended");
    }

    /// <summary>
    /// A failing action without a Failure port ends its flow, hence the lone a. With both ports the
    /// failure branch runs first and Then after it, giving a f t. In the last case =d reads the
    /// output of the row labelled d: 2 * 4 = 8, and the nested node doubles that to 16.
    /// </summary>
    [PlayTest]
    [InlineData("!NoteAction { Text: a }, !NoteAction { Text: b }", "a b")]
    [InlineData("!NoteAction { Text: a, next: c }, !NoteAction { Text: b }, !NoteAction { Text: c, label: c }", "a c")]
    [InlineData("!NoteAction { Text: a, Fails: true }, !NoteAction { Text: b }", "a")]
    [InlineData("!NoteAction { Text: a, Fails: true, Frames: 3, Failure: f, Then: t }, !NoteAction { Text: f, label: f, next: ~ }, !NoteAction { Text: t, label: t }", "a f t")]
    [InlineData("!AddToVariable { label: again, Variable: $n }, !NoteAction { Text: $n, Frames: 1 }, !CheckVariable { Variable: $n, Value: 3, False: again }, !NoteAction { Text: end }", "1 2 3 end")]
    [InlineData("!GraphTests.NoteInput {}, !GraphTests.NoteInput { Text: b }, !GraphTests.NoteInput { Text: $n }", "default b 0")]
    [InlineData("!GraphTests.Doubling { label: d, Number: 4 }, !GraphTests.NoteInput { Text: =d.Twice }, !GraphTests.NoteInput { Text: !GraphTests.Doubling { Number: =d } }", "8 16")]
    public void A_flow_follows_its_rows_and_their_ports(string rows, string expected)
    {
        Written.Run(rows, "n: 0");
        Play.Frames(20);
        Assert.Equal(expected, Written.Notes);
    }

    [PlayTest]
    [InlineData("!NoteAction { Text: throw }")]
    [InlineData("!NoteAction { Text: throw, Frames: 2 }")]
    [InlineData("!AddToVariable { label: again, Variable: $n, next: again }")]
    public void An_exception_or_an_endless_loop_stops_the_graph_with_failure(string row)
    {
        // The first action takes a frame, which leaves time to subscribe to Finished before the
        // faulty row is reached. The third row leads to itself without waiting, so it would never
        // give the frame back.
        var graph = Written.Run("!NoteAction { Frames: 1 }, " + row);
        var outcomes = new List<bool>();
        graph.Finished += outcomes.Add;
        Play.Frames(10);
        // The list holds one entry, so the graph reports its end once and as a failure.
        Assert.Equal([false], outcomes);
        Assert.False(graph.IsRunning);
    }

    [PlayTest]
    public void A_paused_graph_waits_and_a_stopped_one_drops_what_it_was_waiting_for()
    {
        // The two seconds of the pause use up the first node's wait, but it may not end until
        // Resume. The second node then starts and is half a second into its wait when the graph is
        // stopped, so late is never noted.
        var graph = Written.Run("!GraphTests.SlowNode {}, !GraphTests.SlowNode {}, !NoteAction { Text: late }");
        graph.Pause();
        Play.Wait(2);
        Assert.Equal("", Written.Notes);
        graph.Resume();
        Play.Wait(0.5f);
        graph.Stop(true);
        Play.Wait(2);
        Assert.Equal("ended interrupted", Written.Notes);
    }

    [PlayTest]
    public void Each_runner_has_its_own_copy_and_shares_only_the_blackboard()
    {
        Content.Open("count.yaml", "!Graph { variables: { own: 0 }, nodes: [ !OnGraphStart {}, !AddToVariable { Variable: $own }, !AddToVariable { Variable: $shared } ] }");
        var board = Written.Object("""
            Blackboard: { variables: { shared: 0 } }
            children:
              A: { GraphRunner: { graph: count, Blackboard: . } }
              B: { GraphRunner: { graph: count, Blackboard: ., ExposedParameters: { own: 10 } } }
            """);
        // Both runners add 1 to their own variable: 0 + 1 for A, and 10 + 1 for B, whose parameter
        // replaces the start value. The shared one is raised by both and reaches 2.
        Assert.Equal([1, 11], board.GetAllBelow<GraphRunner>().ConvertAll(runner => runner.Graph.Blackboard.Get("own").Value));
        Assert.Equal(2, board.Get<Blackboard>().Get("shared").Value);
        // The loaded graph keeps its 0; if runners wrote to it, later ones would start from a
        // changed value.
        Assert.Equal(0, AssetStore.Load<Graph>("count").Blackboard.Get("own").Value);
    }

    [PlayTest]
    public void Variables_survive_their_text_and_bad_entries_are_skipped()
    {
        const string declared = "Blackboard: { variables: { n: 1, flag: false, name: a, share: 0.5, thing: !SceneObject . } }";
        Assert.Equal("{}", new SceneObject("Empty").Add<Blackboard>().SerializeVariables());
        var (saved, loaded) = (Written.Object(declared).Get<Blackboard>(), Written.Object(declared).Get<Blackboard>());
        (string Name, object Value)[] changes = [("n", 7), ("flag", true), ("name", "\"Ёж\""), ("share", 0.1f), ("added", 3)];
        foreach (var (name, value) in changes)
            saved.Set(name, value);

        loaded.DeserializeVariables(saved.SerializeVariables(), false);
        Assert.All(changes, change => Assert.Equal(change.Value, loaded.Get(change.Name).Value));
        // A reference to an object is not carried over: it still points to the loaded blackboard's
        // own object, not to the saved one's.
        Assert.Same(loaded.SceneObject, loaded.Get("thing").Value);

        // Of these entries flag fits and is taken over. An unknown name is not added, and a text
        // for a number leaves n at 7. The broken text must not throw. Afterwards added, which came
        // with the first load, is gone.
        loaded.DeserializeVariables("""{"gone":1,"n":"many","flag":false}""", true);
        loaded.DeserializeVariables("{broken", true);
        Assert.Equal((7, false), ((int)loaded.Get("n").Value, (bool)loaded.Get("flag").Value));
        Assert.Null(loaded.Get("gone"));
        Assert.Null(loaded.Get("added"));
    }

    /// <summary>
    /// Covers misspelt names, for which the nearest known one is suggested, flows that end or
    /// circle without reaching a finish, rows nothing leads to, and actors, texts or assets that do
    /// not exist.
    /// </summary>
    [PlayTest]
    [InlineData("!Graph { nodes: [ !OnInteract {}, !NoteAction { Failur: x }, !FinishInteraction { label: x } ] }", "no field or port 'Failur'; did you mean Failure")]
    [InlineData("!Graph { nodes: [ !OnInteract { next: don }, !FinishInteraction { label: done } ] }", "no row has the label 'don'; did you mean done")]
    [InlineData("!Graph { nodes: [ !OnInteract {}, !NoteAction {} ] }", "dead end")]
    [InlineData("!Graph { nodes: [ !OnInteract {}, !CheckVariable { True: ~ }, !FinishInteraction {} ] }", "'True' leads nowhere")]
    [InlineData("!Graph { nodes: [ !OnInteract { next: x }, !NoteAction {}, !FinishInteraction { label: x } ] }", "no flow leads to this row")]
    [InlineData("!DialogueTree { lines: [ !WaitForInput { label: again, next: again } ] }", "dead end")]
    [InlineData("!DialogueTree { lines: [ pim: hello ] }", "the tree has no actor 'pim'")]
    [InlineData("!DialogueTree { lines: [ SELF: hello ] }", "there is no text 'hello'")]
    [InlineData("!Conversation { lines: [ nobody: hello ] }", "there is no asset 'nobody'")]
    public void The_content_check_finds_mistakes_in_graphs(string text, string expected)
    {
        Content.Open("graph.yaml", text);
        Assert.Contains(ContentChecks.Run(), problem => problem.ToString().StartsWith("graph.yaml:1") && problem.ToString().Contains(expected));
    }
}
