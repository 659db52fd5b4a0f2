/*
 * Follows the active page of one event through that event's life. Attach and Detach run as events
 * are initialised and deinitialised, and attached holds the one being listened to, or null. While
 * it is set, each page change sets IsTrue anew; after a detach the last result stays.
 */
namespace Vantor.SDK;

/// <summary>True while an event is on one of some pages.</summary>
public class ConditionEventPage : Condition
{
    public EventReference EventRef = new();

    [Description("the sum of 1 for no page, 2 for the first page, 4 for the second and so on; -1 for all")]
    public int PageMask = -1;

    Event attached;

    /// <summary>The index -1 stands for no page.</summary>
    public bool IsPageAllowed(int index) => (PageMask & (1 << (index + 1))) != 0;

    protected override void OnInit()
    {
        Event.OnInitialized += Attach;
        Event.OnDeinitializing += Detach;
        // An event that is initialised already will not be announced by OnInitialized now, so it
        // is attached directly.
        if (EventRef.Board is var target && target != null && target.IsInitialized)
            Attach(target);
    }

    protected override void OnDeInit()
    {
        Event.OnInitialized -= Attach;
        Event.OnDeinitializing -= Detach;
        Detach(attached);
    }

    void Attach(Event target)
    {
        if (!EventRef.IsTarget(target))
            return;
        // Drops the former subscription first, so that page changes are never handled twice.
        Detach(attached);
        attached = target;
        target.OnPageChanged += Evaluate;
        Evaluate(target.ActivePage);
    }

    void Detach(Event target)
    {
        // OnDeinitializing reports other events too, and OnDeInit may pass null; only the attached
        // event gets past this line.
        if (ReferenceEquals(attached, null) || !ReferenceEquals(target, attached))
            return;
        attached.OnPageChanged -= Evaluate;
        attached = null;
    }

    void Evaluate(EventPage page)
    {
        // A page that is not in the list has index -1 and tests bit 0, the "no page" bit; the
        // first page tests 2.
        if (attached != null)
            IsTrue = IsPageAllowed(attached.Pages.IndexOf(page));
    }

    public class Description : ConditionEventDescription<ConditionEventPage>
    {
        public override IBlackboardReference GetReference(ConditionEventPage condition) => condition.EventRef;
    }
}
