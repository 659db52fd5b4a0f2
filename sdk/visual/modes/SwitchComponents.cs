namespace Vantor.SDK;

/// <summary>Components that are enabled in this mode. Painters and hit shapes are not affected.</summary>
public class SwitchComponents : ModeSwitcher.SwitchData<SwitchComponents>
{
    // The first letter is a Cyrillic one, and data is stored under that name.
    public SceneComponent[] Сomponents = [null];

    public override void Apply(bool _isDefault)
    {
        foreach (var component in Сomponents)
            if (component != null && component is not (Painter or HitShape or Transform))
                component.Enabled = !_isDefault;
    }

    public override IEnumerable<SwitchComponents> GetDefaults(IEnumerable<SwitchComponents> _allData)
    {
        var all = new List<SceneComponent>();
        foreach (var data in _allData)
            foreach (var one in data.Сomponents)
                if (one != null)
                    all.AddOnce(one);
        return [new() { Сomponents = [.. all] }];
    }

    public override bool Equals(SwitchComponents other) => other != null && Сomponents.IsIdentical(other.Сomponents);
}
