namespace Cloverfold.Tests;

/// <summary>Once a day, when energy is short, turns a baked thing that is to spare into energy on Adele's tea tray.</summary>
sealed class HavingTea : Activity
{
    long nextTea;

    public override bool Act()
    {
        if (Clocks.time < nextTea || Owned("energy") > 10 || Usable<EntityBase>(static entity => entity.name == "tea-tray") is not [var tray] || Needs.Surplus(Farm.Good("bread")) < 1)
            return false;
        nextTea = Clocks.time + 24 * 3600;
        return Try("has tea", () =>
        {
            var (energy, bread) = (Owned("energy"), Farm.Good("bread"));
            Hands.Tap(tray);
            var goods = Hands.Opened<ConverterWindow>().SceneObject.GetBelow<ScrollView>();
            Hands.Tap(Hands.ScrollTo(goods, () => goods.SceneObject.GetAllBelow<ItemPrefab>().Find(cell => cell.Entry == bread).SceneObject));
            Hands.Tap("Body/Convert");
            return Owned("energy") > energy;
        });
    }
}
