namespace Cloverfold.Tests;

static class Offers
{
    public const int Day = 86400;

    /// <summary>The names of the running offers.</summary>
    public static string Running => string.Join(' ', OfferManager.Instance.GetOffers<ILimitedOffer>().ConvertAll(static offer => offer.Data.ObjectName));

    public static T Get<T>() where T : class, ILimitedOffer => OfferManager.Instance.GetOffer<T>();

    /// <summary>Starts a game at a level, with this many gems.</summary>
    public static void Open(int level, int gems)
    {
        Farm.Open(level);
        Pantry.Take($"gem {Pantry.Count("gem")}");
        Pantry.Give($"gem {gems}");
        Valley.Reopen();
    }

    public static void ComeBack(int seconds)
    {
        Player.Current.Save(true);
        Valley.StartAgain(FrameTime.UtcNow.AddSeconds(seconds));
    }

    /// <summary>Moves the clock by days, while the game runs or while it is closed.</summary>
    public static void Jump(int days, bool whileClosed)
    {
        if (whileClosed)
        {
            ComeBack(days * Day);
            return;
        }
        Farm.Skip(days * Day);
        Play.Wait(0.3f);
        Player.Current.Save(true);
    }

    public static void Look(string name, Action open) => Windows.Look("offers-" + name, open);
}
