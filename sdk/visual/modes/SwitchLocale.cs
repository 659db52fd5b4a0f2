namespace Vantor.SDK;

/// <summary>Sets a text in this mode, in the language at the time of the switch. Use <see cref="SwitchUILocale"/> to follow language changes.</summary>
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
