using System.Reflection;

namespace Vantor.SDK;

/// <summary>
/// Shows the mode that a value stands for: its number, its name, or what a table says:
/// `BindModeSwitcher: { owner: LotView, key: State, ManualBindings: [ { From: 5, To: 0 }, { From: 7, To: 1 } ] }`.
/// </summary>
public class BindModeSwitcher : BindLabel<Union<int, string>, ModeSwitcher>
{
    [Stored, Description("from is a set of values, a bit for each")]
    protected bool isFlags;

    [Description("the first one that fits counts; without any, the value is the mode")]
    public ManualBinding[] ManualBindings = [];

    bool isFlagEnum;

    protected delegate bool CheckMask(int value, int mask);

    public class ManualBinding
    {
        [Description("the bound value, or the mask, that selects the mode")] public int From;
        [Description("the index of the mode")] public int To;
    }

    /// <summary>Returns false if the value matches no mode. The switcher then keeps its current mode.</summary>
    public bool GetMode(out int index)
    {
        var value = Value;
        index = value.Index == 0 ? value.Value0 : target.ModeIndex(value.Value1);
        if (ManualBindings.Length == 0)
            return index >= 0 && index < target.Count;
        var check = GetCheckMethod();
        foreach (var binding in ManualBindings)
            if (check(index, binding.From))
            {
                index = binding.To;
                return true;
            }
        return false;
    }

    protected CheckMask GetCheckMethod() => isFlagEnum ? CheckAsEnumFlags : isFlags ? CheckAsValueMask : CheckAsValue;

    protected static bool CheckAsValue(int value, int mask) => value == mask;

    /// <summary>Whether the value's bit is in the mask; the mask 0 stands for all negative values.</summary>
    protected static bool CheckAsValueMask(int value, int mask) => value < 0 ? mask == 0 : (mask & (1 << value)) > 0;

    /// <summary>Whether the value has all bits of the mask.</summary>
    protected static bool CheckAsEnumFlags(int value, int mask) => (mask & ~value) == 0;

    protected override void Render()
    {
        if (GetMode(out var index))
            target.Mode = index;
    }

    protected override void WhenEnabled()
    {
        var previous = 0;
        var index = 0;
        var isKnown = target != null && GetMode(out index);
        if (isKnown)
            previous = target.Mode;
        base.WhenEnabled();
        // Assigning the same mode again would apply only a part of it.
        if (isKnown && previous == index)
            target.Refresh(false);
    }

    protected override void OnBindingChanged(IBindingDataType previous, IBindingDataType current)
    {
        base.OnBindingChanged(previous, current);
        CheckFlagType(current);
    }

    void CheckFlagType(IBindingDataType binding)
    {
        if (binding == null)
            return;
        isFlagEnum = binding.Value is Enum value && value.GetType().IsDefined(typeof(FlagsAttribute));
        isFlags |= isFlagEnum;
    }
}
