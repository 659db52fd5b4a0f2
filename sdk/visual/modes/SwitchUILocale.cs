/*
 * Writes the mode's key to the label whether or not the entry is a default, since Apply does not
 * look at _isDefault, and GetDefaults supplies no entries.
 */
namespace Vantor.SDK;

/// <summary>The language key that a label shows in this mode.</summary>
public class SwitchUILocale : ModeSwitcher.SwitchData<SwitchUILocale>
{
    public UILocale Component;
    public string Tag = "";

    public override bool AlwaysUpdate => true;

    public override void Apply(bool _isDefault)
    {
        if (Component != null)
            Component.LocaleTag = Tag;
    }

    public override IEnumerable<SwitchUILocale> GetDefaults(IEnumerable<SwitchUILocale> _allData) => null;

    public override bool Equals(SwitchUILocale other) => other != null && Component == other.Component && Tag == other.Tag;
}
