namespace Vantor.SDK;

/// <summary>Records one run of a talk. It saves the answers to tagged questions, and the steps since the last of them.</summary>
public class ConversationChronicler : ISerializable<JsonObject>
{
    readonly List<bool> isSkips = [];
    readonly List<int> answerIndexes = [];

    /// <summary>The tag of the question that each step answered.</summary>
    readonly SortedDictionary<int, string> qustionIndexes = [];

    public List<ConversationHistory> History { get; } = [];

    /// <summary>Reads a saved object. Both lists are null when there is none.</summary>
    public static void Deserialize(JsonObject data, out List<(string Tag, int Index)> answers, out List<bool> skips)
    {
        answers = data == null ? null : Records(data, "ans").ConvertAll(static record => (record.Get("t", ""), record.Get("ai", 0)));
        skips = data == null ? null : Records(data, "act").ConvertAll(static record => record.Get("skp", false));
    }

    public void Add(ConversationPhrase phrase, ConversationSpeaker[] speakers) => Add(phrase, null, speakers);

    public void Add(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers) =>
        History.Add(new ConversationHistory(phrase, answers, speakers));

    /// <summary>Records a step.</summary>
    public void Add(bool isSkip, int answerIndex)
    {
        isSkips.Add(isSkip);
        answerIndexes.Add(answerIndex);
        if (History is not [.., var last])
            return;
        last.AnswerIndex = answerIndex;
        last.IsPassed = true;
        if (last.IsQuestion && !string.IsNullOrWhiteSpace(last.Phrase.Tag))
            qustionIndexes[isSkips.Count - 1] = last.Phrase.Tag;
    }

    public JsonObject Serialize()
    {
        JsonArray answers = [], steps = [];
        var lastAnswer = -1;
        foreach (var (step, tag) in qustionIndexes)
        {
            answers.Add(new JsonObject { ["t"] = tag, ["ai"] = answerIndexes[step] });
            lastAnswer = step;
        }
        for (var step = lastAnswer + 1; step < isSkips.Count; step++)
            steps.Add(new JsonObject { ["skp"] = isSkips[step] });
        return new JsonObject { ["ans"] = answers, ["act"] = steps };
    }

    /// <summary>A history cannot be read back. The talk replays what the static reader returns instead.</summary>
    public void Deserialize(JsonObject data) => throw new NotImplementedException();

    static List<JsonObject> Records(JsonObject data, string key) => (data.Get<JsonArray>(key) ?? []).ConvertAll(static record => record as JsonObject);
}
