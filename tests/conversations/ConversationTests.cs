namespace Cloverfold.Tests;

/// <summary>The runner, on a view that only notes what it is given. A text without a table reads as its key.</summary>
public class ConversationTests
{
    const string Tea = """
        adele: 1, !SetValueNode { key: cups, value: 1, method: Add },
        { adele: 2, tag: tea, answers: [ { text: 21, next: jam }, { text: 22, isDefault: true } ] },
        { adele: 3, next: end },
        !SetValueNode { label: jam, key: tea, value: 2 }, adele: 4, adele: 5
        """;

    readonly NotingView view = new();

    static ConversationStore Store => ConversationStore.Current;

    static void Open()
    {
        Valley.Open();
        ((Dictionary<string, string>)Language.CurrentEntries)["cups"] = "{0} for {1}";
        Conversation.OnGlobalEnd += _ => NoteAction.Log.Add("end");
    }

    static void Steps(Conversation talk, string steps)
    {
        foreach (var step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (step == "next")
                talk.Next();
            else if (step == "skip")
                talk.Skip();
            else
                talk.Answer(int.Parse(step));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(Tea, "next 0 next next", "1 2? 4 5. hide end")]
    [InlineData(Tea, "skip 0 skip", "1 2? 4 hide end")]
    [InlineData(Tea, "next 7", "1 2? 3.")]
    [InlineData("!SetValueNode { key: n, value: 3 }, !BranchNode { input: !GetValueNode { key: n }, conditions: [ Greater 2, NotEqual 3 ], pass: end }, adele: 1", "", "1.")]
    [InlineData("!SetValueNode { key: n, value: 3 }, { adele: cups, args: [ !GetValueNode { key: n }, !GetStringLocaleNode { text: otto } ] }", "", "3 for Otto.")]
    [InlineData("{ adele: 1, next: ~ }", "next", "1 hide end")]
    [InlineData("!EventNode { label: again, next: again }", "", "hide end")]
    public void A_talk_follows_its_lines_and_always_comes_to_an_end(string lines, string steps, string expected)
    {
        Open();
        var talk = Written.Talk(lines);
        talk.Begin(view);
        Steps(talk, steps);
        Assert.Equal(expected, Written.Notes);
    }

    [PlayTest(WithGameContent = true)]
    public void Values_are_stored_when_the_talk_ends_and_survive_a_restart()
    {
        Open();
        var unseen = Written.Talk(Tea);
        unseen.Begin(new Conversation.EmptyView());
        unseen.Complete();
        var talk = Written.Talk(Tea);
        talk.Begin(view);
        Steps(talk, "next 0");
        Assert.Equal((2, 0), (talk.GetValue("tea"), Store.GetValue("tea")));
        talk.Complete();
        Valley.Reopen();
        Assert.Equal((2, 1), (Store.GetValue("tea"), Store.GetValue("cups")));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void A_saved_talk_resumes_at_its_line_and_counts_nothing_twice(bool useBuffer)
    {
        Open();
        var settings = $"useChronicler: true, useBufferStore: {useBuffer},";
        var first = Written.Talk(Tea, settings);
        first.Begin(view);
        Steps(first, "next 0 next");
        var saved = first.Serialize().ToJson();
        Assert.Equal("""{"isc":false,"chr":{"ans":[{"t":"tea","ai":0}],"act":[{"skp":false}]}}""", saved);

        Valley.Reload();
        NoteAction.Log.Clear();
        var resumed = Written.Talk(Tea, settings);
        resumed.Continue(JsonObject.FromJson(saved), view);
        resumed.Next();
        Assert.Equal("5 hide end", Written.Notes);
        Assert.Equal((2, 1), (Store.GetValue("tea"), Store.GetValue("cups")));
    }

    [PlayTest(WithGameContent = true)]
    public void Talks_on_one_kind_of_view_take_turns_and_a_reload_empties_their_line()
    {
        Open();
        var talks = Array.ConvertAll([1, 2, 3, 4], number => Written.Talk($"adele: {number}"));
        Array.ForEach(talks[..3], talk => talk.Begin(view));
        talks[0].Next();
        Valley.Reload();
        talks[3].Begin(view);
        Assert.Equal("1. hide 2. end hide 4.", Written.Notes);
    }

    sealed class NotingView : IConversationView
    {
        public void Show(ConversationPhrase phrase, ConversationSpeaker[] speakers, bool isEnding, Action nextAction, Action skipAction) =>
            NoteAction.Log.Add(phrase.Text + (isEnding ? "." : ""));

        public void Show(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers, Action<int> answerAction) =>
            NoteAction.Log.Add(phrase.Text + "?");

        public void Hide() => NoteAction.Log.Add("hide");
    }
}
