namespace Cloverfold.Tests;

/// <summary>Makes objects from texts written in a test, beside whatever content is open.</summary>
static class Written
{
    /// <summary>What the <see cref="NoteAction"/>s of a test have noted, parted by blanks.</summary>
    public static string Notes => string.Join(' ', NoteAction.Log);

    /// <summary>Puts an object into the scene and fails the test when its text has a mistake.</summary>
    public static SceneObject Object(string text)
    {
        _ = Content.Problems;
        var made = AssetStore.BuildTemplate(YamlText.Read("test.yaml", new StringReader(text))).Clone(null);
        Assert.Equal("", Content.Told);
        return made;
    }

    /// <summary>Starts a flow graph whose first row follows its start. The rows are the items of a list in brackets.</summary>
    public static Graph Run(string rows, string variables = "")
    {
        var runner = Object($"GraphRunner: {{ graph: {{ variables: {{ {variables} }}, nodes: [ !OnGraphStart {{}}, {OneLine(rows)} ] }} }}");
        return runner.Get<GraphRunner>().Graph;
    }

    /// <summary>Returns a copy of a talk, ready to begin.</summary>
    public static Conversation Talk(string lines, string settings = "") =>
        Object($"TalkHolder: {{ Talk: {{ {settings} lines: [ {OneLine(lines)} ] }} }}").Get<TalkHolder>().Talk.Create();

    public static string OneLine(string text) => text.ReplaceLineEndings(" ");
}

public class TalkHolder : SceneComponent
{
    public ConversationData Talk;
}

/// <summary>Notes a text, waits some frames and ends. The text "throw" throws instead of ending.</summary>
public class NoteAction : GraphAction
{
    public static readonly List<string> Log = [];

    public GraphValue<string> Text = "";
    public int Frames;
    public bool Fails;

    protected override void OnExecute()
    {
        Log.Add(Text.Value);
        StartCoroutine(Wait());
    }

    IEnumerator Wait()
    {
        for (var i = 0; i < Frames; i++)
            yield return null;
        if (Text.Value == "throw")
            throw new InvalidOperationException("thrown by the test");
        End(!Fails);
    }
}
