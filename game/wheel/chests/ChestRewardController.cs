namespace Vantor.Game;

/// <summary>The events of all reward chests, and operations on one.</summary>
public static class ChestRewardController
{
    /// <summary>The chest waits for a tap.</summary>
    public static event Action<ChestRewardViewController> OnReady;

    /// <summary>The chest has shown its rewards. It never adds them to the inventory.</summary>
    public static event Action<ChestRewardViewController, Item[]> OnTakeReward;

    public static event Action<ChestRewardViewController> OnFinish;

    /// <summary>Forgets the rewards, and hides a chest that would hide at the end.</summary>
    public static void Clear(this ChestRewardViewController view)
    {
        view.Rewards = null;
        if (view.HideOnFinished)
            view.Chest.Hide(true);
    }

    public static void Hide(this ChestRewardViewController view, bool force = false) => view.Chest.Hide(force);
    public static void Show(this ChestRewardViewController view, bool force = false) => view.Chest.Show(force);
    public static void MakeFinish(this ChestRewardViewController view) => OnFinish?.Invoke(view);

    internal static void MakeReady(this ChestRewardViewController view) => OnReady?.Invoke(view);
    internal static void MakeTakeReward(this ChestRewardViewController view) => OnTakeReward?.Invoke(view, view.Rewards);
}
