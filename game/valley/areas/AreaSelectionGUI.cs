/*
 * Subscribes to the area manager's selection event before the first scene and sorts each tapped
 * area by its state. A timer that has been started comes first, then a level that is too low, then
 * an offer to buy, and last a hint towards a neighbour. The tapped area is highlighted in all
 * cases but the last, where the neighbour is.
 */
namespace Vantor.Game;

/// <summary>Answers a tap on locked land: it tells what is missing, offers the land, or shows its timer.</summary>
public static class AreaSelectionGUI
{
    const float MessageTime = 2.5f;

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Init() => AreaManager.OnAreaSelected += OnSelected;

    public static void OnSelected(Area area)
    {
        if (area.UnlockFinishTime >= 1)
        {
            ShowTimer(area);
            return;
        }
        if (Player.Current.level < area.Level)
            SoaringText.Show(area.Level, MessageTime, TextOf(area.ObjectName));
        else if (area.EnabledForOpen)
            Offer(area);
        else
        {
            PointToNeighbour(area);
            return;
        }
        Sound.Play("tap");
        AreaManager.ShowHighlight(area);
    }

    static void ShowTimer(Area area)
    {
        AreaManager.ShowHighlight(area);
        // The window opens only when DoUnlock returns false, so a tap after the timer's end can
        // open the land without it.
        if (!area.DoUnlock())
            WindowBase.GetElement<UIProgressInterface>().Open(area.UnlockFinishTime, area.UnlockTimeCashed, "area".Localize(), area.SpeedUp, null, area.SpeedUpTapTap);
    }

    static void Offer(Area area)
    {
        var title = "expand_territory_name".Localize();
        List<GUIController.DialogElement> elements =
        [
            GUIController.AddItemsListBuy(title, area.Price, "area"),
            GUIController.AddButtonConfirm(() =>
            {
                // This runs on confirmation, after the dialog was built, so the area is checked
                // again. The camera moves only if the purchase went through and left a clock
                // running.
                if (area == null || !area.DoUnlock() || !area.IsTimerRunning)
                    return;
                // The clock may hang under a button.
                GameCamera.Instance.ShowWhole(Bubbles.GetBubbleNode(area.Transform), CoversMap.FindMargins(hasSign: true));
            }, text: "expand_territory_pay".Localize()),
        ];
        if (TextOf(area.ObjectName + "_info") is { } info)
            elements.Insert(0, GUIController.AddTextLabel(info + (area.UnlockTime < 1 ? "" : "\n" + Language.Get("area_work", Language.SecToTime(area.UnlockTime)))));
        GUIController.ShowDialog(TextOf(area.ObjectName) ?? title, elements);
    }

    /// <summary>Returns null when the language has no such text.</summary>
    static string TextOf(string key) => Language.Has(key) ? key.Localize() : null;

    static void PointToNeighbour(Area area)
    {
        // Null when no neighbour can be opened; then the player gets the text alone.
        var neighbour = area.Neighbours.Find(static other => other.EnabledForOpen);
        SoaringText.Show("NeighboursFirst".Localize(), MessageTime);
        if (neighbour == null)
            return;
        AreaManager.ShowHighlight(neighbour);
        GameCamera.Instance.Show(neighbour.Center);
    }
}
