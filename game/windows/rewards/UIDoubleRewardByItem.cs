/*
 * Fills one cell per reward and, on collecting, plays an effect from each cell and closes. It adds
 * nothing to the inventory itself; a DoubleButton in a cell does that for its own item.
 */
namespace Vantor.Game;

/// <summary>Shows rewards that the caller has paid already, in cells that may each have a <see cref="DoubleButton"/>.</summary>
public class UIDoubleRewardByItem : WindowBase, IAdActionIdProvider
{
    [Stored] string adTag = "double_reward";
    [Stored, Description("callers choose its mode, and that of the cells, by name")] ModeSwitcher modeSwitcher;
    [Stored] GUIList rewardsList;
    [Stored] Button collectButton;
    [Stored] DisplayType displayType;

    Item[] reward = [];

    /// <summary>
    /// A DoubleButton that takes its tag from above finds it here.
    /// </summary>
    public virtual string AdActionId => adTag;

    public void Show(Item[] reward, string uiMode)
    {
        this.reward = reward;
        modeSwitcher.ResetMode();
        // An unknown mode name falls back to mode 0.
        if (!modeSwitcher.SetMode(uiMode))
            modeSwitcher.Mode = 0;
        rewardsList.Clear();
        foreach (var item in reward)
            rewardsList.GetItem<ItemPrefabCustom>().Init(item.Data, $"{item.Count}", uiMode);
        Open();
    }

    public virtual void OnCollect()
    {
        // The cells were added in the order of the rewards after a Clear, so index i means the
        // same item in both.
        for (var i = 0; i < reward.Length; i++)
            PlayerItems.Current.EffectPlay(reward[i].id, reward[i].Count, rewardsList[i].SceneObject, displayType);
        Close();
    }

    protected override void WhenCreated() => collectButton.Clicks.Add(OnCollect);
}
