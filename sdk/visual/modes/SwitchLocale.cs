namespace Vantor.SDK;

/// <summary>What a text says in this mode, in the language of the moment. <see cref="SwitchUILocale"/> follows the language.</summary>
public class SwitchLocale : ModeSwitcher.SwitchData<SwitchLocale>
{
    public Text Text;
    public StringLocale Tag;

    public override bool AlwaysUpdate => true;

    public override void Apply(bool _isDefault)
    {
        if (Text != null)
            Text.text = Tag;
    }

    public override IEnumerable<SwitchLocale> GetDefaults(IEnumerable<SwitchLocale> _allData) => null;

    public override bool Equals(SwitchLocale other) => other != null && Text == other.Text && Tag?.Tag == other.Tag?.Tag;
}
