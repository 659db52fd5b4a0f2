namespace Cloverfold.Tests;

/// <summary>
/// Takes bargains, follows Nela's trail, opens a full piggy bank, and spends spare gems on the Tea Club and on coins. A bargain comes first, because it
/// stays for two days only.
/// </summary>
sealed class SpendingGems : Activity
{
    /// <summary>So many gems are kept for the second ribbon row and for job slots.</summary>
    const int Savings = 60;

    static double Gems => Owned(Item.Gem);

    public override bool Act() => TakeBargain() || FollowTrail() || OpenPiggyBank() || JoinClub() || BuyCoins();

    bool FollowTrail() => Offers.Get<QueueOffer>() is { } trail && Gems >= (trail.CurrentBundle?.GetPrice() ?? 0) && Try("follows the trail", () =>
    {
        var clue = trail.CurrentElementId;
        Hands.Tap("Buttons/84-trail");
        if (Hands.Find("Reward/Confirm") == null)
            Hands.Tap(Hands.Opened<UIQueueOffer>().SceneObject.GetAllBelow<UIQueueOfferItem>().Find(static link => link.Click.Value != null).Transform.Find("Take").SceneObject);
        Hands.Tap("Reward/Confirm");
        return trail.CurrentElementId != clue;
    });

    bool OpenPiggyBank() => Offers.Get<MoneyBox>() is { IsFilled: true } box && Gems >= box.Bundle.GetPrice() && Try("opens the piggy bank", () =>
    {
        Hands.Tap("Buttons/82-piggy-bank");
        Hands.Tap("View/Info");
        Hands.Tap("Close");
        Hands.Tap("View/Buy");
        return !box.IsActivated();
    });

    bool TakeBargain() => Offers.Get<SpecialOffer>() is { } bargain && Gems >= bargain.MainBundle.GetPrice() && Try($"takes {bargain.Data}", () =>
    {
        // Once it takes the way through the bank, where the first bargain has a window of its own.
        if (bargain.Data.AutoStart && Robot.SeenWindows.Contains("bargain-first"))
            Hands.Tap("Buttons/80-notices");
        else
        {
            Hands.Tap("Coins/Counter/Plus");
            Hands.Tap("10-bargain/Name");
        }
        Hands.Tap(Hands.Window.SceneObject.GetBelow<SpecialOfferView>().Transform.Find("Buy").SceneObject);
        return !bargain.IsActivated();
    });

    bool JoinClub() => Level >= 16 && Gems >= Savings + 10 && !EffectDatabase.Get("TeaClub").IsActive && Play.Shows("Buttons/86-club") && Try("joins the Tea Club", () =>
    {
        Hands.Tap("Buttons/86-club");
        Hands.Tap("club-good/Buy");
        return EffectDatabase.Get("TeaClub").IsActive;
    });

    bool BuyCoins() => Level >= 5 && Gems >= Savings + 50 && Try("buys coins", () =>
    {
        var gems = Gems;
        Hands.Tap("Coins/Counter/Plus");
        Hands.Tap(Hands.Opened<UIBank>().SceneObject.GetAllBelow<BankItem>()[^1].SceneObject);
        return Gems < gems;
    });
}
