/*
 * Presents a paid reward with two ways out: take it as it is, or watch a video for more. Show
 * stores the reward and its ad tag and opens the window, and Refresh fills the cells from them.
 * Both ways end in Finish, which plays the effect and closes, but only DoubleReward adds anything
 * to the inventory.
 */
namespace Vantor.Game;

/// <summary>Shows a reward that the caller has paid already, and offers more of it for a video.</summary>
public class UIDoubleReward : WindowBase
{
    [Stored] Button takeReward, increaseReward;
    [Stored, MayBeLeftOut, Description("the label of increaseReward")] Text increaseText;
    [Stored] GUIList rewards;
    [Stored, MayBeLeftOut, Description("callers choose its mode by name")] ModeSwitcher modeSwitcher;
    [Stored, Description("the label while the coefficient is 2")] string doubleLocalTag = "double_reward";
    [Stored, Description("how many times the player has the reward after the video")] float increaseCoefficient = 2;

    Item[] currentReward = [];
    string doubleRewardTag;

    public void Show(Item reward, string adTag, string mode) => Show([reward], adTag, mode);

    public void Show(Item[] rewards, string adTag, string mode)
    {
        (currentReward, doubleRewardTag) = (rewards, adTag);
        modeSwitcher.SetMode(mode);
        // Opening runs OnOpen, which refreshes. If Open returns false, the cells still have to be
        // filled with the new reward here.
        if (!Open())
            Refresh();
    }

    public override void OnOpen()
    {
        takeReward.Clicks.Add(PlayRewardEffect);
        increaseReward.Clicks.Add(DoubleReward);
        // Any coefficient but 2, or a missing text, gives a label such as "x3".
        increaseText.text = increaseCoefficient == 2 && Language.Has(doubleLocalTag) ? doubleLocalTag.Localize() : $"x{increaseCoefficient}";
        Refresh();
    }

    public override void OnClose()
    {
        // Pairs with OnOpen. Without it each reopening would add the handlers again, and one click
        // would run them several times.
        takeReward.Clicks.Remove(PlayRewardEffect);
        increaseReward.Clicks.Remove(DoubleReward);
    }

    public void Refresh()
    {
        rewards.Clear();
        foreach (var reward in currentReward)
            rewards.GetItem<ItemPrefab>().Init(reward);
        increaseReward.SceneObject.SetActive(AdsVantor.RewardVideoReady(doubleRewardTag));
    }

    public void PlayRewardEffect() => Finish(currentReward, 1);

    public void DoubleReward()
    {
        // The window may show another reward by the time the video ends.
        var offered = currentReward;
        AdsVantor.ShowRewardVideo(isWatched =>
        {
            if (!isWatched)
                return;
            // The caller has paid the reward once, so only the rest is added. With a count of 10
            // and a coefficient of 3 that is 20, while the effect below shows the full 30.
            foreach (var reward in offered)
                PlayerItems.Current.AddItem(reward.id, reward.Count * (increaseCoefficient - 1), null, ProcessMethod.NoCheck, DisplayType.Hidden);
            Finish(offered, increaseCoefficient);
        }, doubleRewardTag);
    }

    void Finish(Item[] gained, float times)
    {
        foreach (var reward in gained)
            PlayerItems.Current.EffectPlay(reward.id, reward.Count * times, SceneObject);
        Close();
    }
}
