namespace Vantor.Game;

/// <summary>The window of a converter: the player lays goods on its places and converts them.</summary>
public class ConverterWindow : EntityWindowBase
{
    const string PutSound = "pop", ConvertSound = "purchase";
    const float MessageTime = 2.5f;

    [Stored] Text title, restTime;

    [Stored, Description("a cell for each place; a tap takes its good back")]
    GUIList places;

    [Stored, Description("the goods that the converter takes and the player owns; a tap lays one down")]
    GUIList goods;

    [Stored] ItemPrefab result;
    [Stored] UpgradeInfoPanel upgradePanel;

    [Stored, Description("has the modes empty, nothing, ready and resting")]
    ModeSwitcher modes;

    EntityItemConverter converter;

    public override bool TryOpen(EntityBase entity) => entity is EntityItemConverter;

    public override void OnOpen()
    {
        base.OnOpen();
        converter = (EntityItemConverter)currentEntity;
        converter.OnAddedItemsUpdate += Refresh;
        converter.OnThisEntityDestroy += OnConverterDestroyed;
        Clocks.OnTick += ShowState;
        title.text = converter.name.Localize();
        upgradePanel.Init(converter, this, false);
        Refresh();
    }

    public override void OnClose()
    {
        Release();
        base.OnClose();
    }

    public void Convert()
    {
        if (!IsOpened)
            return;
        if (!converter.PlayerHaveAcceptableResultantItemCount())
            SoaringText.Show("converter_full".Localize(), MessageTime);
        else if (converter.CanConvert())
        {
            converter.Convert();
            Sound.Play(ConvertSound);
            Close();
        }
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        places.OnAddItem += cell => ((ItemPrefab)cell).OnTapCustom += TakeBack;
        goods.OnAddItem += cell => ((ItemPrefab)cell).OnTapCustom += LayDown;
    }

    protected override void WhenDestroyed()
    {
        Release();
        base.WhenDestroyed();
    }

    void Release()
    {
        Clocks.OnTick -= ShowState;
        if (ReferenceEquals(converter, null))
            return;
        converter.OnAddedItemsUpdate -= Refresh;
        converter.OnThisEntityDestroy -= OnConverterDestroyed;
    }

    void Refresh()
    {
        places.Clear(converter.GetQueueSlots(), true);
        for (var i = 0; i < places.Count; i++)
            places.GetItem<ItemPrefab>(i).Init(i < converter.AddedItems.Count ? converter.AddedItems[i].Data : null, "");
        // A good whose last unit lies on the converter keeps its cell, so that the others do not move under the pointer.
        var offered = ItemDatabase.EnumerateEntries().ToList().ConvertAll(static kind => new Item(kind, PlayerItems.Current.ItemCount(kind)))
            .FindAll(item => converter.HaveAcceptableTag(item) && (item.Count > 0 || new List<Item>(converter.AddedItems).Contains(item)));
        goods.Clear(offered.Count, true);
        for (var i = 0; i < offered.Count; i++)
            goods.GetItem<ItemPrefab>(i).Init(offered[i], isActive: offered[i].Count > 0);
        result.Init(converter.GetSummedResultantItem());
        ShowState();
    }

    void ShowState()
    {
        restTime.text = Language.SecToTime(converter.SecondsTillCooldownEnd);
        modes.SetMode(converter.IsCooldownInProcess ? "resting" : converter.AddedItems.Count > 0 ? "ready" : goods.Count > 0 ? "empty" : "nothing");
    }

    void LayDown(ItemPrefab cell)
    {
        var unit = new Item(cell.Entry, 1);
        if (!IsOpened || !converter.CanAdd(unit))
            return;
        converter.Add(unit);
        Sound.Play(PutSound);
        PopOnEnable.DoScaling(places[converter.AddedItems.Count - 1].Transform);
    }

    void TakeBack(ItemPrefab cell)
    {
        if (!IsOpened || cell.Entry == null)
            return;
        converter.Remove(new Item(cell.Entry, 1));
        Sound.Play(PutSound);
    }

    void OnConverterDestroyed(bool isClearing) => Close(true);
}
