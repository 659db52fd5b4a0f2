namespace Cloverfold.Tests;

/// <summary>Feeds and brushes the pet, takes what it has found, and picks tomorrow's gift.</summary>
sealed class CaringForPretzel : Activity
{
    const string Food = "dog-biscuit";

    static EntityPet Pet => Usable<EntityPet>() is [var pet, ..] ? pet : null;

    public override void Ask(Needs needs)
    {
        if (Pet is { ActiveState: MetricsState care } && Missing(care) > 0)
            needs.Add(ItemDatabase.Get(Food), Missing(care));
    }

    public override bool Act() => Pet is { } pet && pet.ActiveState switch
    {
        MetricsState care when Owned(Food) >= Missing(care) => Try("cares for Pretzel", () => Care(pet, care)),
        RewardState { IsReady: true } present when PlayerItems.Current.CanAddItems(present.Rewards) => Try("takes Pretzel's treasure", () =>
        {
            Tap(pet);
            return Hands.WaitUntil(() => !present.IsActive);
        }),
        DailyRewardState { IsSelected: false } choice => Try("picks Pretzel's gift", () =>
        {
            Tap(pet);
            Play.Wait(Hands.Pause);
            if (Hands.Window is UIPetDailyRewards window)
                Hands.Tap(window.SceneObject.GetAllBelow<SelectableItemPrefab>().GetRandom().SceneObject);
            return choice.IsSelected;
        }),
        DailyRewardState { IsReady: true } gift when PlayerItems.Current.CanAddItems([gift.SelectedReward]) => Try("takes Pretzel's gift", () =>
        {
            Tap(pet);
            Hands.Tap("Take");
            return Hands.WaitUntil(() => !gift.IsActive);
        }),
        _ => false,
    };

    /// <summary>Taps the dog himself, and again if a guest or a find in front of him has taken the tap.</summary>
    public static void Tap(EntityPet pet)
    {
        var (state, head) = (pet.ActiveState, pet.GetViewComponent<MetricsViewController>().Targets[0].SceneObject.Transform);
        for (var taps = 0; taps < 4 && pet.ActiveState == state && Hands.Window is not IPetWindow; taps++)
        {
            if (Hands.Window != null)
            {
                Play.Press(Key.Escape);
                Play.Wait(Hands.Pause);
            }
            Hands.TapOnMap(head.Position + head.Up * 0.12f * taps);
        }
    }

    public static void Feed(EntityPet pet) => Hands.Drag(Hands.CellOf(ItemDatabase.Get(Food)), World.OnScreen(pet.Position));

    /// <summary>Draws the brush to and fro. Each pass crosses both parts of the pet.</summary>
    public static void Brush(EntityPet pet, int passes)
    {
        var parts = pet.GetViewComponent<MetricsViewController>().Targets;
        var (head, back) = (World.OnScreen(parts[0].SceneObject.Transform.Position), World.OnScreen(parts[1].SceneObject.Transform.Position));
        Play.Press(Hands.CellOf(null));
        for (var i = 0; i <= passes; i++)
        {
            Play.MoveTo(i % 2 == 0 ? head + (head - back) : back + (back - head));
            Play.Frames(2);
        }
        Play.Release();
    }

    static int Missing(MetricsState care) => care.Metrics[0].Max - care.Metrics[0].Current;

    static bool Care(EntityPet pet, MetricsState care)
    {
        Tap(pet);
        Hands.WaitForCamera();
        for (var left = Missing(care); left > 0; left--)
            Feed(pet);
        if (care.IsActive)
            Brush(pet, care.SwipeMetric.Max / 2 + 1);
        return !care.IsActive;
    }
}
