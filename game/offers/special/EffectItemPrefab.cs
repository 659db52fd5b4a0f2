namespace Vantor.Game;

/// <summary>One effect of a bundle. Its button explains it.</summary>
public class EffectItemPrefab : IconPrefab
{
    [Stored] Button infoButton;

    protected override void ApplyDataContext(object _data)
    {
        if (_data is EffectData effect)
            Init(effect.Icon, effect.LocalizedName.Text);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        infoButton.Clicks.Add(() => GUIController.ShowHint(Transform, new HintData { description = ((EffectData)DataContext).Description }));
    }
}
