/*
 * A tap while the piece is enabled and active offers its item to MergeTools.Collect and, only if
 * that returns false, hands it to StorageRequestUpgrade; cloning the piece clones the item too.
 */
namespace Vantor.Game;

/// <summary>A tap turns it into an item of the player.</summary>
public class TapConverterElement : SimpleMergeElement
{
    [Stored, Description("what the player gets")] Item _convertData = new();

    public TapConverterElement() { }

    protected TapConverterElement(TapConverterElement source) : base(source) => _convertData = source._convertData.Clone();

    public Item ConvertData => _convertData;

    public override IElement Clone() => new TapConverterElement(this);

    public override void Tap()
    {
        if (IsEnable && IsActivate && !MergeTools.Collect(this, _convertData))
            PlayerItems.Current.StorageRequestUpgrade(_convertData);
    }
}
