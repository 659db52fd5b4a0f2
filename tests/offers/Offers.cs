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

    /// <summary>Saves a picture in each language. The window is opened anew, since prices and titles are written when it opens.</summary>
    public static void Look(string name, Action open)
    {
        foreach (var language in (LanguageCode[])(Play.PictureFolder == null ? [LanguageCode.EN] : [LanguageCode.RU, LanguageCode.EN]))
        {
            GUIManager.Instance.CloseAllWindows(true);
            Language.SwitchLanguage(language);
            Play.Wait(0.6f);
            open();
            Play.Wait(1);
            Play.Look($"offers-{name}-{language}");
        }
    }
}
