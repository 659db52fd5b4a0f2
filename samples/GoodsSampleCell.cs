namespace Vantor.Samples;

/// <summary>One of the goods of a long list; the number of a missing one is red.</summary>
public sealed class GoodsSampleCell : IconPrefab, IPooledScrollPanelItem
{
    object IPooledScrollPanelItem.Data
    {
        get => DataContext;
        set => DataContext = value;
    }

    void IPooledScrollPanelItem.OnShow()
    {
        var good = (GoodsSample.Good)DataContext;
        Active = !good.IsMissing;
        ExtendedChangeColor(good.IsMissing ? BadColor : StandartColor, Text);
    }

    void IPooledScrollPanelItem.OnHide() { }
}
