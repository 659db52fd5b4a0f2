namespace Vantor.SDK;

/// <summary>Offers an item or an action for watching a video. It stays hidden while no video is ready.</summary>
public class UIDialogVideo : UIDialogPart
{
    [Stored] Image Icon;
    [Stored, MayBeLeftOut] Text CountText;
    [Stored] Button WatchButton;
    [Stored] SceneObject Panel;

    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        var offer = (UIDialog.VideoButton)data;
        var item = offer.RecievedItem;
        var isOffered = (item != null ? item.id != Item.CoinID : offer.Icon != null) && AdsVantor.RewardVideoReady(offer.ActionID);
        Panel.SetActive(isOffered);
        if (!isOffered)
            return;
        Icon.Sprite = offer.Icon != null ? offer.Icon : item.Icon;
        CountText.text = offer.Text ?? "x" + item?.Count.ToStringShortened();
        WatchButton.Clicks.Clear();
        WatchButton.Clicks.Add(() =>
        {
            var close = owner.PrepareClose();
            AdsVantor.ShowRewardVideo(isWatched =>
            {
                Finish(offer, isWatched);
                close();
            }, offer.ActionID);
        });
    }

    static void Finish(UIDialog.VideoButton offer, bool isWatched)
    {
        if (!isWatched)
        {
            SoaringText.Show("ads_skipped".Localize(), 2.5f);
            return;
        }
        if (offer.RecievedItem != null)
            PlayerItems.Current.AddItem(offer.RecievedItem, null, ProcessMethod.NoCheck, DisplayType.Normal);
        offer.OnWatched?.Invoke();
    }
}
