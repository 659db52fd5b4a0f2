namespace Cloverfold.Tests;

/// <summary>Finds buttons of windows by which a player could spend gems by accident. It tries them with an empty purse, so nothing is bought.</summary>
static class PriceFaults
{
    public static List<string> Find(IEnumerable<WindowBase> windows)
    {
        List<string> faults = [];
        var gems = Farm.Owned("gem");
        PlayerItems.Current.RemoveItem(Item.GemID, gems, null, DisplayType.DoNotShow);
        foreach (var window in windows)
        {
            // The videos come first, because a press on a price may open another window.
            foreach (var button in Buttons(window, static button => Shows(button, "video")))
                if (FindPriceAfterVideo(button) is { } fault)
                    faults.Add($"{window.ObjectName}: {fault}");
            foreach (var button in Buttons(window, static button => SeenPrice.GemsOn(button) > 0 || Shows(button, "button-orange")))
                if (FindWrongPrice(button) is { } fault)
                    faults.Add($"{window.ObjectName}: {fault}");
        }
        PlayerItems.Current.AddItem(Item.GemID, gems, null, ProcessMethod.NoCheck, DisplayType.DoNotShow);
        return faults;
    }

    static string FindWrongPrice(Button button)
    {
        if (!CanPress(button))
            return null;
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
