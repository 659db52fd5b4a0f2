using Reward = Vantor.SDK.PlayerExperience.Reward;

namespace Vantor.Game;

/// <summary>Grants the rewards of a level-up a second time for a video.</summary>
public class UILevelUpVideoButton : UIVideoButton
{
    [Stored, Description("a list of ItemPrefab that shows the doubled rewards after the video")] GUIList interfaceRewardList;

    public void GetDoubleRewardFromAds(List<Reward> rewards, bool isActiveAfterVideo) =>
        Init(() => DisplayItems(rewards, FontColorSettings.GoodColor, 2, isActiveAfterVideo), actionId);

    /// <summary>Shows the rewards with their counts multiplied, and adds them to the inventory once, even to a full storage.</summary>
    public void DisplayItems(List<Reward> rewards, Color color, double countFactor, bool isActiveAfterVideo)
    {
        // The scene may have changed while the video ran.
        var isAlive = this != null;
        PlayerItems.Current.AddItems(rewards, isAlive ? SceneObject : null, ProcessMethod.NoCheck);
        if (!isAlive)
            return;
        var shown = 0;
        foreach (var reward in rewards)
            if (reward.Count > 0)
                interfaceRewardList.GetItem<ItemPrefab>(shown++).Init(reward.Data, color, (reward.Count * countFactor).ToStringShortened());
        SceneObject.SetActive(isActiveAfterVideo);
    }
}
