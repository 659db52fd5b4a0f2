namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Uses axes, spades and the broom on what stands in the way, and takes the heaps that a full storage has left.</summary>
sealed class ClearingLand : Activity
{
    public override bool Act()
    {
        var things = Usable<EntityCollectable>(static thing => thing is EntityDiggerPlant or not EntityPlant && thing.IsCollectable && thing.CanCollect
            && thing.GetViewComponent<MapObject>().IsClickable && PlayerItems.Current.CanAddItems(thing.Drop));
        var (acted, savesTools) = (false, things.Exists(IsAsked));
        foreach (var thing in things.OrderByDescending(IsAsked).ThenBy(static thing => Vector3.Distance(thing.Position, GameCamera.PointCamera())).Take(3))
            if (Owned(thing.ItemRequired) >= thing.ItemCount && (IsAsked(thing) || (Level > 4 && !savesTools && Array.TrueForAll(thing.Drop, HasRoom))))
                acted |= Try($"clears {thing}", () =>
                {
                    var (lives, tools) = (thing.Lives, Owned(thing.ItemRequired));
                    Hands.Tap(thing);
                    if (thing.GetViewComponent<SwipeCleanTarget>() != null)
                        Rub(thing);
                    else
                        Hands.Stroke(thing.ItemRequired, [thing]);
                    return Hands.WaitUntil(() => thing.IsDestroyed || thing.Lives != lives || Owned(thing.ItemRequired) < tools, 3);
                });
        foreach (var pile in Usable<EntityStorageExcess>())
            acted |= Try($"takes {pile}", () =>
            {
                Hands.Tap(pile);
                return Hands.WaitUntil(() => pile.IsDestroyed, 2);
            });
        return acted;
    }

    public static void Rub(EntityCollectable heap)
    {
        Hands.WaitForCamera();
        var middle = World.OnScreen(heap.Position + new Vector3(0, 0.3f, 0));
        Hands.Drag([Hands.CellOf(heap.ItemRequired), .. Enumerable.Range(0, 20).Select(step => middle + 24 * new Vector2(MathF.Cos(step), MathF.Sin(step)))]);
    }

    static bool HasRoom(Item drop) => PlayerItems.Current.GetStorage(drop.Data) is var storage && (drop.Weight == 0 || storage.CurrentWeight < storage.Capacity * 0.85);

    static bool IsAsked(EntityCollectable thing) =>
        thing is EntityGarbage ? Goals.Of<QuestLogicClearGarbage>().Count > 0 : Goals.Of<QuestLogicDestroyObject>().Count > 0 && thing.name == "old-grump";
}
