namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Reaps fields, picks trees, and collects from animals, workshops and houses.</summary>
sealed class Collecting : Activity
{
    public override Turns Turn => Turns.Collecting;

    public override bool Act()
    {
        var acted = false;
        foreach (var entity in NearestFirst(Usable<EntityBase>(static entity => Products(entity).Count > 0)))
        {
            // A stroke also serves the neighbours.
            if (Products(entity) is not { Count: > 0 } products || !IsWanted(products) || !Robot.MakeRoom(products))
                continue;
            acted |= Try($"collects {products[0]} from {entity}", () =>
            {
                Hands.Tap(entity is EntityAnimal animal ? animal.Yard : entity);
                if (Products(entity).Count > 0 && UIFeedBase.CurrentFeedWindow != null)
                    Hands.Stroke(null, [entity, .. Neighbours(entity)]);
                return Products(entity).Sum(static item => item.Count) < products.Sum(static item => item.Count);
            });
        }
        return acted;
    }

    /// <summary>Crops and fruit go to the sparrows, for a coin each.</summary>
    public override bool Sell(ItemData good, int count) => (good.GotTag("crop") || good.GotTag("fruit")) && Try($"sells {count} {good.ObjectName} to the sparrows", () =>
    {
        var left = Owned(good) - count;
        Hands.Tap("actions/20-barn");
        var window = Hands.Opened<UIStorageBase>().SceneObject;
        SceneObject Cell() => window.GetAllBelow<StorageItemPrefab>().Find(cell => cell.EntryID == good.ID) is var cell && cell != null ? cell.SceneObject : null;
        for (var taps = 0; taps < count && Owned(good) > left; taps++)
        {
            Play.Tap(SimulatedPlayer.PlaceOf(Hands.ScrollTo(window.GetBelow<ScrollView>(), Cell).Transform.Find("Sale/Sell").SceneObject));
            Play.Wait(0.1f);
        }
        return Owned(good) <= left;
    });

    static List<Item> Products(EntityBase entity) => !entity.IsDestroyed && entity.GetData<ComponentJobQueueData>() is { } queue && entity is not (EntityBuilder or EntityDiggerPlant)
        ? [.. queue.GetDrop().Select(static drop => (Item)drop)] : [];

    /// <summary>In a crowded storage, what nobody needs stays where it is.</summary>
    bool IsWanted(List<Item> products) => PlayerItems.Current.GetStorage(products[0].Data) is var storage
        && (products[0].Weight == 0 || storage.CurrentWeight + products[0].Weight <= storage.Capacity * 0.8 || products.Exists(item => Needs.Surplus(item.Data) < 0));

    /// <summary>The others of its type that are ready too, as many as fit into the storage.</summary>
    IEnumerable<EntityBase> Neighbours(EntityBase first)
    {
        var taken = Products(first);
        foreach (var other in Usable<EntityBase>(other => other != first && other.EntityData == first.EntityData && Vector3.Distance(other.Position, first.Position) < 9))
            if (Products(other) is { Count: > 0 } products && IsWanted(products) && PlayerItems.Current.CanAddItems([.. taken, .. products]))
            {
                taken.AddRange(products);
                yield return other;
            }
    }
}
