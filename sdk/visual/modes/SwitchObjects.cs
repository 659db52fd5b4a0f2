/*
 * Switches a mode's objects on when Apply gets false and off when it gets true, with GetDefaults
 * merging the objects of all modes into a single entry.
 */
namespace Vantor.SDK;

/// <summary>Objects that are active in this mode.</summary>
public class SwitchObjects : ModeSwitcher.SwitchData<SwitchObjects>
{
    public SceneObject[] Objects = [null];

    public override void Apply(bool _isDefault)
    {
        for (var i = Objects.Length - 1; i >= 0; i--)
            if (Objects[i] != null)
                Objects[i].SetActive(!_isDefault);
    }

    public override IEnumerable<SwitchObjects> GetDefaults(IEnumerable<SwitchObjects> _allData)
    {
        // AddOnce keeps one entry for an object that several modes list: {A, B} and {B, C} give A,
        // B and C.
        var all = new List<SceneObject>();
        foreach (var data in _allData)
            foreach (var one in data.Objects)
                if (one != null)
                    all.AddOnce(one);
        return [new() { Objects = [.. all] }];
    }

    public override bool Equals(SwitchObjects other) => other != null && Objects.IsIdentical(other.Objects);
}
