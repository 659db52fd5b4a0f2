namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Sows, feeds, wakes tired trees and fills the workshops' queues, by the plan of <see cref="Needs"/>.</summary>
sealed class Producing : Activity
{
    public override Turns Turn => Turns.Producing;

    public override bool Act()
    {
        var acted = false;
        foreach (var workshop in NearestFirst(Usable<EntityBusiness>()))
            acted |= Fill(workshop);
        foreach (var yard in Usable<EntityYard>())
            acted |= Feed(yard);
        foreach (var tree in PlayerEntities.Current.GetEntities<EntityPlant>(static tree => tree.IsDead && tree is not EntityDiggerPlant && IsOnOpenLand(tree))
            .OrderBy(tree => Needs.Surplus(tree.Fruit) + Needs.Coming(tree.Fruit)))
            acted |= Wake(tree);
        foreach (var field in Usable<EntityFarm>())
            acted |= Sow(field);
        return acted;
    }

    ItemCraftData Choose(EntityProducer producer) => producer.jobs.RecipeList.Where(recipe => recipe.Level <= Level && Needs.MayStart(recipe))
        .MinBy(recipe => Needs.Runs[recipe.Item.Data].Rank + (producer is EntityFarm && !Robot.IsLeaving && recipe.Time > Math.Max(200, Robot.VisitEnd - Clocks.time) ? 0.5 : 0));

    void Count(ItemCraftData recipe, int jobs)
    {
        if (!Needs.Runs.TryGetValue(recipe.Item.Data, out var run))
            return;
        run.Count -= jobs;
        run.Filled += 0.25 * jobs;
    }

    bool Fill(EntityBusiness workshop) => workshop.IsIdle() && !workshop.IsReady() && Choose(workshop) is { } first && Try($"starts {first.Item} in {workshop}", () =>
    {
        Hands.Tap(workshop);
        if (Hands.Window == null)
            Hands.Tap(workshop);
        Hands.Opened<UIFactory>();
        var started = 0;
        for (; started < 9 && workshop.IsIdle() && Choose(workshop) is { } recipe; started++)
        {
            var before = Owned(recipe.Components[0].Data);
            Hands.Stroke(recipe.Item.Data, [workshop]);
            if (Owned(recipe.Components[0].Data) == before)
                break;
            Count(recipe, 1);
        }
        return started > 0;
    });

    bool Feed(EntityYard yard)
    {
        var hungry = yard.Units.FindAll(static animal => animal.IsHungry);
        if (hungry.Count == 0)
            return false;
        var recipe = hungry[0].jobs.RecipeList[0];
        var storage = PlayerItems.Current.GetStorage(recipe.Item.Data);
        var portions = (int)recipe.Components.Min(static feed => Owned(feed.Data) / feed.Count);
        return portions > 0 && (Needs.Runs.ContainsKey(recipe.Item.Data) || storage.CurrentWeight < storage.Capacity * 0.75) && Try($"feeds the animals of {yard}", () =>
        {
            // The first tap may only take what is ready.
            for (var taps = 0; taps < 2 && UIFeedBase.CurrentFeedWindow == null; taps++)
                Hands.Tap(yard);
            Hands.Stroke(recipe.Item.Data, hungry.Take(portions));
            return hungry.Exists(static animal => !animal.IsHungry) || Hands.Window is UIDialog;
        });
    }

    bool Wake(EntityPlant tree) => tree.IsDead && Owned("compost") > 0 && !Goals.Ask<QuestLogicCollect>(static goal => goal.Item.Name == "compost") && Needs.Surplus(tree.Fruit) < 0 && Try($"wakes {tree}", () =>
    {
        Hands.Tap(tree);
        Hands.Stroke(Farm.Good("compost"), [tree]);
        return Hands.WaitUntil(() => !tree.IsDead, 3);
    });

    bool Sow(EntityFarm field)
    {
        if (!field.IsIdle() || (Choose(field) ?? (Robot.IsLeaving ? Scarcest(field) : null)) is not { } crop)
            return false;
        var most = Needs.Runs.TryGetValue(crop.Item.Data, out var run) ? (int)Math.Clamp(run.Count, 1, 4) : 2;
        var fields = Usable<EntityFarm>(other => other.IsIdle() && Vector3.Distance(other.Position, field.Position) < 7)
            .OrderBy(other => Vector3.Distance(other.Position, field.Position)).Take(most).ToList();
        return Try($"sows {crop.Item.Name} on {fields.Count} from {field}", () =>
        {
            Hands.Tap(field);
            Hands.Stroke(crop.Item.Data, fields);
            Count(crop, fields.Count(static sown => sown.IsWorking()));
            return field.IsWorking();
        });
    }

    ItemCraftData Scarcest(EntityFarm field) => field.jobs.RecipeList.Where(recipe => recipe.Level <= Level).MinBy(recipe => Needs.Surplus(recipe.Item.Data) + Needs.Coming(recipe.Item.Data));
}
