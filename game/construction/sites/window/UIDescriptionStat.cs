using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>A list entry that shows a value before and after an upgrade.</summary>
public class UIDescriptionStat : BindableGUIItem<Description.Stats>
{
    public BDString OldValue { get; } = new();
    public BDString NewValue { get; } = new();
    public BDSprite Icon { get; } = new();

    protected override void ApplyData(Description.Stats data) => (OldValue.Value, NewValue.Value, Icon.Value) = (data?.OldValue, data?.NewValue, data?.Icon);
}
