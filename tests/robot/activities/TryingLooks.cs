namespace Cloverfold.Tests;

/// <summary>Buys the cottage's blue roof in the paint box once coins are plenty, and puts it on.</summary>
sealed class TryingLooks : Activity
{
    static Skin Roof => SkinManager.Current.GetById(SkinDatabase.Get("cottage-blue").ID);

    public override bool Act() => Owned(Item.Coin) > 15000 && Roof.GetState() != SkinState.Activated && Try("paints the cottages", () =>
    {
        Hands.Tap("Buttons/60-brush");
        Hands.Tap(Hands.Find("Body/Skins").GetAllBelow<Button>()[1].SceneObject);
        if (Hands.Find("Buttons/Buy") != null)
            Hands.Tap("Buttons/Buy");
        Hands.Tap("Buttons/Wear");
        return Roof.GetState() == SkinState.Activated;
    });
}
