/*
 * Picks the first, last or a random element of the bound list, and picks again when the list
 * reports a change.
 */
namespace Vantor.SDK;

/// <summary>Shows one element of a list.</summary>
public class BindingListGetter : BindingConverter
{
    public Getters Getter;

    public enum Getters
    {
        First,
        Last,
        Random,
    }

    public override bool CanConvertFrom(Type _type) => ElementOf(_type) != null;

    /// <summary>
    /// The element type must be assignable to the binder's type, so a list of int does not fit a
    /// binder of double.
    /// </summary>
    public override bool CanConvertTo(Type _from, Type _to) => _to.IsAssignableFrom(ElementOf(_from));

    public override T Convert<T>(IBindingDataType _bindedValue)
    {
        // A null value or an empty list gives the default of T.
        if (_bindedValue?.Value is not IList { Count: > 0 } list)
            return default;
        // The random element is drawn anew on each conversion, so two reads may differ.
        var index = Getter switch
        {
            Getters.Last => list.Count - 1,
            Getters.Random => Dice.Range(0, list.Count),
            _ => 0,
        };
        return ExSystemObject.Cast<T>(list[index]);
    }

    public override void OnBound(IBindingDataType _value, IBoundValue _binding, Action _callValueChanged) =>
        TrackCollectionChangedOnBound(_value, _binding, _callValueChanged);

    static Type ElementOf(Type _list) => _list == null ? null
        : _list.IsGenericType && _list.GetGenericTypeDefinition() == typeof(IList<>) ? _list.GetGenericArguments()[0]
        : ExType.GetGenericTypeArgument(_list, typeof(IList<>), 0);
}
