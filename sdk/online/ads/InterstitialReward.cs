namespace Vantor.SDK;

/// <summary>Gives an item after each interstitial and tells the player in a dialog. The row INTER_REWARD can change or disable it.</summary>
public class InterstitialReward : SceneComponent
{
    const int MaxCount = 999;

    [Description("what is given unless the ad table says otherwise")] public Item rewardItem;
    public StringLocale title = new("inter_title"), message = new("inter_message"), button = new("inter_button");

    /// <summary>Opens the bank at the page of an item, with its sticker about advertising. The game's bank sets it.</summary>
    public static Action<int> OpenBank { get; set; }

    public void GiveRewadeDebug() => GiveReward(true, "", "");

    public void GiveReward(bool isOk, string window, string source)
    {
        if (!isOk || !ApplyTable())
            return;
        PlayerItems.EffectStack effects = null;
        var content = GUIController.AddTextLabel(message.Text);
        if (rewardItem is { Count: > 0 })
        {
            PlayerItems.EffectDelayBegin();
            PlayerItems.Current.AddItem(rewardItem, null, ProcessMethod.NoCheck, DisplayType.Drop);
            effects = PlayerItems.EffectDelayEnd();
            content = GUIController.AddItemsList(message.Text, [rewardItem]);
        }

        var accept = GUIController.AddButtonDefault(button.Text, () =>
        {
            PlayEffects();
            OpenBank.Execute(PlayerItems.Current.Gems.id);
        });
        Delay.CallInQueueLate(() => GUIController.ShowDialog(title.Text, [content, accept], PlayEffects), this, 0,
            [new QueueConditionRestrictions(), new QueueConditionWindows()]);

        void PlayEffects()
        {
            if (effects != null)
                PlayerItems.EffectDelayExecute(effects);
            effects = null;
        }
    }

    protected override void WhenCreated() => InterstitialsVantor.OnInterShown += GiveReward;

    protected override void WhenDestroyed()
    {
        InterstitialsVantor.OnInterShown -= GiveReward;
        Delay.RemoveQueue(this);
    }

    /// <summary>Returns false when the table disables the reward.</summary>
    bool ApplyTable()
    {
        if (AdsVantor.GetTag("INTER_REWARD") is not { } tag)
            return true;
        if (tag.disabled)
            rewardItem = null;
        else if (tag.ToItem() is { } item)
            rewardItem = item;
        else if (tag is { unlimited: false, value: > 0 and <= MaxCount } && rewardItem is not null)
            rewardItem.Count = tag.value;
        return !tag.disabled;
    }
}
