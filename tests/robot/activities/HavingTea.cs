namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Every few days, when energy is short, turns a baked thing into energy on Adele's tea tray.</summary>
sealed class HavingTea : Activity
{
    long nextTea;

    public override bool Act()
    {
        if (Clocks.time < nextTea || Usable<EntityItemConverter>() is not [{ IsCooldownInProcess: false } tray] || !tray.PlayerHaveAcceptableResultantItemCount()
            || ItemDatabase.EnumerateEntries().Where(good => good.GotTag("baked") && Needs.CanSpare([new Item(good, 1)])).MaxBy(Needs.Surplus) is not { } treat)
            return false;
        nextTea = Clocks.time + 3 * 24 * 3600;
        return Try("has tea", () =>
        {
            Hands.Tap(tray);
            var goods = Hands.Opened<ConverterWindow>().SceneObject.GetBelow<ScrollView>();
            Hands.Tap(Hands.ScrollTo(goods, () => goods.SceneObject.GetAllBelow<ItemPrefab>().Find(cell => cell.Entry == treat).SceneObject));
            Hands.Tap("Body/Convert");
            return tray.IsCooldownInProcess;
        });
    }
}
