/*
 * Collects the state machines of the targeted pieces and completes when one of them enters the
 * chosen state. Begin also completes if one is in that state already or there is no machine to
 * watch, and End unsubscribes from the collected machines.
 */
namespace Vantor.Game;

/// <summary>Waits until one of the pieces among the targets is in a state of some class.</summary>
public class TutorialConditionChangeElementState : TutorialCondition
{
    [Description("the class of the state")] public TypeSerialized state = new();

    readonly List<IStateMachine> machines = [];

    protected override void Begin()
    {
        foreach (var view in this.TargetElements())
            if (view.Element is StateMergeElement piece)
            {
                machines.Add(piece.Machine);
                piece.Machine.OnStateChange += OnStateChange;
            }
        if (machines.Count == 0 || machines.Exists(machine => machine.CurrentState?.GetType() == state.Type))
            Complete();
    }

    protected override void End()
    {
        foreach (var machine in machines)
            machine.OnStateChange -= OnStateChange;
        machines.Clear();
    }

    void OnStateChange(MergeElementState entered)
    {
        // The classes must be equal, so a subclass of the chosen state does not count.
        if (entered.GetType() == state.Type)
            Complete();
    }
}
