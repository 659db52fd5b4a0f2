using System.Linq;

namespace Cloverfold.Tests;

/// <summary>Finds buttons of windows by which a player could spend gems by accident. It tries them with an empty purse, so nothing is bought.</summary>
static class PriceFaults
{
    /// <summary>The prices that a player could press now.</summary>
    public static IEnumerable<string> List(WindowBase window) =>
        Buttons(window, static button => HasPrice(button) && CanPress(button)).Select(button => $"{window.ObjectName}: {PathOf(button)}");

    /// <param name="tried">Gets the prices that were pressed.</param>
    public static List<string> Find(IEnumerable<WindowBase> windows, ISet<string> tried)
    {
        List<string> faults = [];
        var gems = Farm.Owned("gem");
        PlayerItems.Current.RemoveItem(Item.GemID, gems, null, DisplayType.DoNotShow);
        foreach (var window in windows)
        {
            PressPrices(window, tried, faults);
            // The videos come last, because they finish work that could be hurried for gems.
            foreach (var button in Buttons(window, static button => Shows(button, "video")))
                if (FindPriceAfterVideo(button) is { } fault)
                    faults.Add($"{window.ObjectName}: {fault}");
        }
        PlayerItems.Current.AddItem(Item.GemID, gems, null, ProcessMethod.NoCheck, DisplayType.DoNotShow);
        return faults;
    }

    static void PressPrices(WindowBase window, ISet<string> tried, List<string> faults)
    {
        HashSet<Button> pressed = [];
        // Each press may draw the window anew.
        while (Buttons(window, button => HasPrice(button) && !pressed.Contains(button) && CanPress(button)) is [var button, ..])
        {
            pressed.Add(button);
            tried.Add($"{window.ObjectName}: {PathOf(button)}");
            var before = WindowBase.Opened.ToArray();
            if (FindWrongPrice(button) is { } fault)
                faults.Add($"{window.ObjectName}: {fault}");
            // A question about missing goods would cover the other prices.
            foreach (var question in WindowBase.Opened.ToArray().Except(before).OfType<UIDialog>())
            {
                Play.Wait(0.5f);
                PressPrices(question, tried, faults);
                question.Close(true);
                Play.Wait(0.5f);
            }
        }
    }

    static string FindWrongPrice(Button button)
    {
        var (shown, asked) = (SeenPrice.GemsOn(button), 0.0);
        Payment.AddBankInterceptor(TakeRequest, int.MaxValue);
        Play.Read(button.SceneObject);
        Play.Tap(SimulatedPlayer.PlaceOf(button.SceneObject));
        Payment.RemoveBankInterceptor(TakeRequest);
        return asked > shown ? $"{PathOf(button)} takes {asked} gems and shows {shown}" : null;

        bool TakeRequest(int id, double count, SceneObject source)
        {
            if (id == Item.GemID)
                asked = count;
            return true;
        }
    }

    static string FindPriceAfterVideo(Button button)
    {
        if (!CanPress(button))
            return null;
        var place = SimulatedPlayer.PlaceOf(button.SceneObject);
        Play.Tap(place);
        if (!Play.Shows("Skip"))
            return null;
        Play.Tap("Skip");
        Play.Wait(0.3f);
        return Under(place) is var next && next != null && next != button && SeenPrice.GemsOn(next) > 0
            ? $"{PathOf(next)} takes the place of the video {PathOf(button)}" : null;
    }

    static List<Button> Buttons(WindowBase window, Predicate<Button> isMeant) => window.SceneObject.GetAllBelow<Button>().FindAll(isMeant);

    static bool HasPrice(Button button) => SeenPrice.GemsOn(button) > 0 || Shows(button, "button-orange");

    static bool Shows(Button button, string picture) =>
        button.SceneObject.GetAllBelow<Image>().Exists(image => image.Sprite != null && image.Sprite.ObjectName.EndsWith(picture));

    /// <summary>An earlier press may have closed the window, or opened another one over it.</summary>
    static bool CanPress(Button button) =>
        button != null && button.IsActiveAndEnabled && button.Interactable && Under(SimulatedPlayer.PlaceOf(button.SceneObject)) == button;

    static Button Under(Vector2 place)
    {
        List<PointerHit> hits = [];
        PointerHub.Current.RaycastAll(new PointerEvent(place), hits);
        return hits.Count > 0 ? hits[0].SceneObject.GetAbove<Button>() : null;
    }

    static string PathOf(Button button) => $"{button.Transform.Parent.ObjectName}/{button.ObjectName}";
}
