/*
 * Listens from the start of the quest, even before its own stage, and completes when Progress
 * reaches Goal. Derived classes supply the hooks and call Advance.
 */
namespace Vantor.SDK;

/// <summary>An objective that counts what happens from the start of its quest, and saves the count.</summary>
public abstract class QuestLogicCounted : QuestLogic
{
    public int Progress { get; private set; }

    protected abstract int Goal { get; }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["p"] = Progress;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        Progress = _data.Get("p", 0);
    }

    protected abstract void Listen();
    protected abstract void StopListening();

    protected void Advance(int steps = 1)
    {
        Progress += steps;
        RaiseProgressUpdate();
        // Progress is not capped: 3 steps from 4 of 5 give 7.
        if (Progress < Goal)
            return;
        StopListening();
        Complete();
    }

    protected override void OnQuestBegin()
    {
        // Detaches first so that a repeated start doesn't count twice.
        StopListening();
        if (Progress < Goal)
            Listen();
    }

    protected override void OnStart()
    {
        // Covers a goal reached earlier or restored from a save, when nothing is listening any
        // more.
        if (Progress >= Goal)
            Complete();
    }

    protected override void Unsubscribe()
    {
        StopListening();
        base.Unsubscribe();
    }
}
