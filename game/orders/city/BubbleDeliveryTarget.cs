using System.ComponentModel;

namespace Vantor.Game;

/// <summary>The bubble over a delivery target on the map. It shows the target's picture and the state of its order.</summary>
public class BubbleDeliveryTarget : BubbleIcon
{
    [Stored, Description("the states in which it is not seen")] DeliveryTargetState[] hiddenStates = [DeliveryTargetState.NoQuest];
    [Stored, MayBeLeftOut, Description("has a mode for each state")] ModeSwitcher switcher;

    public DeliveryTargetObserver Observer { get; private set; }

    public DeliveryTargetState Mode
    {
        set => switcher.Mode = (int)value;
    }

    public void Init(IHaveDeliveryTarget owner, string[] tags)
    {
        DisposeObserver();
        Observer = new DeliveryTargetObserver(owner, tags);
        Observer.PropertyChanged += (_, _) => Refresh();
        Refresh();
    }

    public void Refresh()
    {
        if (Observer?.Target == null || Array.IndexOf(hiddenStates, Observer.State) >= 0)
        {
            Mode = DeliveryTargetState.NoQuest;
            Hide();
            return;
        }
        // A hide animation that is still running would switch the bubble off at its end.
        if (isHidden)
            SceneObject.SetActive(false);
        Mode = Observer.State;
        Set(Observer.Target.Image);
    }

    public void DisposeObserver()
    {
        Observer?.Dispose();
        Observer = null;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        DisposeObserver();
    }
}
