/*
 * Pays out a cell's item again once a video has been watched to the end. A click reads the amount
 * from the cell's text and starts the video, and the callback grants the item and marks the button
 * as used. Only a new Init of the cell makes it usable again.
 */
using System.Text.RegularExpressions;

namespace Vantor.Game;

/// <summary>A button on an item cell that pays the cell's amount once more after a video.</summary>
public class DoubleButton : SceneComponent
{
    [Stored] ItemPrefabCustom owner;
    [Stored] Button button;
    [Stored, Description("the window around it names the ad tag")] bool getAdTagFromParent;
    [Stored, Description("the video's tag, unless the chosen reward has its own")] string adTag = "double_reward";
    [Stored, Description("the cell's mode after the video")] string mode = "";

    bool isUsed;

    public string GetAdActionId()
    {
        IAdActionIdProvider chosen = null;
        // Climbs from this object to the root. The nearest provider wins, except that a closed
        // window gives way to the first open one above it.
        for (var above = Transform; getAdTagFromParent && above != null; above = above.Parent)
            foreach (var provider in above.SceneObject.GetAll<IAdActionIdProvider>())
                if (chosen == null || (chosen is WindowBase { IsOpened: false } && provider is WindowBase { IsOpened: true }))
                    chosen = provider;
        return string.IsNullOrEmpty(chosen?.AdActionId) ? adTag : chosen.AdActionId;
    }

    protected override void WhenCreated()
    {
        owner.OnInit += OnCellInit;
        button.Clicks.Add(ShowVideo);
    }

    protected override void WhenDestroyed() => owner.OnInit -= OnCellInit;

    void OnCellInit(GUIItem cell) => isUsed = false;

    void ShowVideo()
    {
        if (isUsed)
            return;
        // Keeps only digits and dots, so "x25" gives 25. Text without a number gives 0.
        double.TryParse(Regex.Replace(owner.ItemText, @"[^\d.]", ""), CultureInfo.InvariantCulture, out var count);
        // Built before the video starts, since the cell may show something else when it ends.
        var extra = new Item(owner.ItemData, count);
        AdsVantor.ShowRewardVideo(isWatched => OnVideoEnded(isWatched, extra), GetAdActionId());
    }

    void OnVideoEnded(bool isWatched, Item extra)
    {
        if (!isWatched)
        {
            Messages.Show("ads_skipped".Localize(), 1);
            return;
        }
        owner.SetMode(mode);
        // Set only after a watched video, so a skipped one can be tried again.
        isUsed = true;
        PlayerItems.Current.AddItem(extra, SceneObject, ProcessMethod.NoCheck, DisplayType.Hidden);
    }
}
