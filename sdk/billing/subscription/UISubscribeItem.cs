/*
 * Fills a benefit's row from an EffectData, which arrives either as the data context or by a
 * direct call to Init.
 */
namespace Vantor.SDK;

/// <summary>One benefit of the subscription, in the window's list.</summary>
public class UISubscribeItem : ItemPrefab
{
    public BDAction Info { get; } = new();
    public BDString IncreaseDescription { get; } = new();

    public void Init(EffectData bonus)
    {
        Init(bonus.Icon, bonus.LocalizedName.Text);
        // Without a description tag the action is null, which BindButton draws as grey. The text
        // is read on the click.
        Info.Value = string.IsNullOrEmpty(bonus.Description?.Tag) ? null : () => WindowBase.GetElement<UISubscribe>().ShowHint(Transform, bonus.Description.Text);
        if (!string.IsNullOrEmpty(bonus.IncreaseDescription))
            IncreaseDescription.Value = bonus.IncreaseDescription;
    }

    protected override void ApplyDataContext(object _data)
    {
        if (_data is EffectData bonus)
            Init(bonus);
    }
}
