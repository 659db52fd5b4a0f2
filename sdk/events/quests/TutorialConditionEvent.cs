/*
 * Completes a tutorial step when the event with the given id finishes successfully, listening from
 * Begin to End.
 */
namespace Vantor.SDK;

/// <summary>Waits until a scene event finishes with success. New scripts use <see cref="QuestLogicEvent"/>.</summary>
public class TutorialConditionEvent : TutorialCondition
{
    public string eventGuid = "";

    Event ev;

    protected override void Begin()
    {
        EngineLog.Warning("TutorialConditionEvent is obsolete, use QuestLogicEvent instead", this);
        ev = Event.FindByGUID(eventGuid);
        // An event that is missing, or neither running nor able to start, would keep the lesson
        // waiting, so the step completes at once.
        if (ev == null || (!ev.IsActive && !ev.CanBeActivated))
            Complete();
        else
            Event.OnFinished += OnFinished;
    }

    protected override void End()
    {
        ev = null;
        Event.OnFinished -= OnFinished;
    }

    void OnFinished(Event source, EventPage page, bool isSuccess)
    {
        if (source == ev && isSuccess)
            Complete();
    }
}
