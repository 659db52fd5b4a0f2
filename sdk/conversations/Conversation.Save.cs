namespace Vantor.SDK;

/// <summary>Saving a talk, and restoring it by replaying its steps.</summary>
public partial class Conversation : ISerializable<JsonObject>
{
    const string CompleteKey = "isc", HistoryKey = "chr";

    bool isReplaying;

    public JsonObject Serialize()
    {
        var json = new JsonObject { [CompleteKey] = IsComplete };
        if (chronicler != null)
            json[HistoryKey] = chronicler.Serialize();
        return json;
    }

    /// <summary>Resumes a saved talk on a view. Null stands for the conversation window.</summary>
    public void Continue(JsonObject data, IConversationView target = null)
    {
        SetView(target);
        Deserialize(data);
    }

    /// <summary>Replays the saved run silently, then shows where it stands.</summary>
    public void Deserialize(JsonObject data)
    {
        var wasRunning = !IsComplete;
        var wasComplete = data.Get(CompleteKey, false);
        var realView = View;
        ConversationChronicler.Deserialize(useChronicler ? data.Get<JsonObject>(HistoryKey) : null, out var answers, out var skips);
        isReplaying = answers != null || wasComplete;
        try
        {
            if (!wasRunning)
                Begin(answers == null || realView is EmptyView ? realView : new EmptyView());
            answers?.ForEach(answer => Restore(answer.Tag, answer.Index));
            skips?.ForEach(Restore);
            if (wasComplete)
                Complete();
        }
        finally
        {
            isReplaying = false;
        }
        if (answers != null && !wasRunning && !IsComplete && realView is not EmptyView)
            Show(realView);
    }

    /// <summary>Shows the last entry of the history again. Null stands for the conversation window.</summary>
    public void Show(IConversationView target)
    {
        SetView(target);
        if (IsComplete)
            return;
        WatchWindow();
        if (History is not [.., var last])
            return;
        if (last.IsQuestion)
            View.Show(last.Phrase, last.Answers, last.Speakers, Answer);
        else
            View.Show(last.Phrase, last.Speakers, false, Next, SkipAction);
    }

    /// <summary>Replays up to the question with that tag and answers it.</summary>
    public void Restore(string tag, int answerIndex)
    {
        if (TryPrepare(tag, answerIndex))
            Restore(false, answerIndex);
    }

    /// <summary>Replays one step, unless a question waits.</summary>
    public void Restore(bool isSkip)
    {
        if (!IsComplete && !IsQuestion)
            Restore(isSkip, -1);
    }

    /// <summary>Takes one step with both values set.</summary>
    public void Restore(bool isSkip, int answerIndex)
    {
        (IsSkip, AnswerIndex) = (isSkip, answerIndex);
        Next();
    }

    /// <summary>Takes plain steps until the node with that tag is active. Returns false when there is none or the talk ends first.</summary>
    public bool TryPrepare(string tag, int answerIndex)
    {
        if (tag == null || Nodes.GetNodeByTag(tag) is not { } node)
        {
            EngineLog.Warning($"The conversation '{Data}' has no question '{tag}'. Its saved answer is skipped.", Data);
            return false;
        }
        StepUntil(() => ActiveNodes.Contains(node));
        return !IsComplete;
    }
}
