namespace Vantor.Game;

/// <summary>Shows a trader's sale on the map: the goods on their way, and the coins that wait. A tap collects those.</summary>
public class EntityTraderView : SceneComponent, IEntityView
{
    const string CoinGroup = "coin";

    [Description("they play the states on, off, start and end")]
    public Animator[] Animators = [];

    [Description("they show the goods that are on their way")]
    public SpritePainter[] Images = [];

    [Description("they are emptied when no goods are on their way")]
    public SpritePainter[] ImagesSpecial = [];

    public bool CollectOnTap = true;

    [Stored, Description("carries the goods; may be left out")]
    Vehicle vehicle;

    EntityTrader trd;
    bool isIdle;

    public void Init(EntityBase _base, EntityData _data)
    {
        trd = _base as EntityTrader;
        if (trd == null)
            return;
        trd.SetVehicle(vehicle);
        trd.OnSend += OnSend;
        trd.OnAvailable += OnAvailable;
        trd.OnItemUpdate += RefreshSoldItems;
        trd.OnGotReward += CheckRewards;
        trd.OnRewardReady += CheckRewards;
        if (CollectOnTap)
            trd.GetData<ComponentMapObjectData>().OnSelectFirst += DoCollect;
        CheckRewards(null);
    }

    public void DeInit(EntityBase _base, EntityData _data)
    {
        if (trd == null)
            return;
        trd.SetVehicle(null);
        trd.OnSend -= OnSend;
        trd.OnAvailable -= OnAvailable;
        trd.OnItemUpdate -= RefreshSoldItems;
        trd.OnGotReward -= CheckRewards;
        trd.OnRewardReady -= CheckRewards;
        trd.GetData<ComponentMapObjectData>().OnSelectFirst -= DoCollect;
        trd = null;
    }

    /// <summary>With false it shows "off" and stays so, whatever the sale does.</summary>
    public void SetIdle(bool active)
    {
        PlayAnimLater(active ? "on" : "off");
        isIdle = !active;
    }

    /// <summary>Plays a state in the next frame. A later call replaces one that has not played yet.</summary>
    public void PlayAnimLater(string _animName)
    {
        StopAllCoroutines();
        this.StartCoroutineSafe(PlayNextFrame(_animName));
    }

    protected override void WhenDestroyed() => DeInit(trd, null);

    bool DoCollect(bool _b) => trd.IsPendingReward && trd.IsAvailable && trd.GetReward();

    void OnSend()
    {
        RefreshSoldItems();
        PlayAnimLater("start");
    }

    void OnAvailable()
    {
        CheckRewards(null);
        PlayAnimLater("end");
    }

    void CheckRewards(ItemTimed _item)
    {
        Bubbles.Hide(trd.BubbleNode, CoinGroup);
        if (trd.IsPendingReward && trd.BubbleNode != null)
            trd.BubbleNode.GroupAdd(CoinGroup).Icon(Item.Coin.Icon, BubbleType.Drop).AddOnClick(trd.GetData<ComponentMapObjectData>().OnObjectSelect);
        RefreshSoldItems();
    }

    void RefreshSoldItems()
    {
        var goods = trd.GetItemsBeeingSold();
        for (var i = 0; i < Images.Length; i++)
        {
            // Each good is shown once before any is shown again.
            if (goods.Count > 0 && i % goods.Count == 0)
                goods.Shuffle();
            Images[i].Sprite = goods.Count > 0 ? goods[i % goods.Count].Icon : null;
        }
        if (goods.Count == 0)
            foreach (var image in ImagesSpecial)
                image.Sprite = null;
        if (!isIdle)
            PlayAnimLater(trd.IsSold ? "off" : "on");
    }

    IEnumerator PlayNextFrame(string state)
    {
        yield return null;
        foreach (var animator in Animators)
            animator.Play(state);
    }
}
