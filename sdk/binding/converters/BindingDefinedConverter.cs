/*
 * Reduces any value to true or false, then casts that to the bool or number type that the binder
 * draws. A missing value gives false, so a binder can react to absence too.
 */
namespace Vantor.SDK;

/// <summary>Converts to true for a number above 0, a non-empty text, a non-empty list or an object.</summary>
public class BindingDefinedConverter : BindingConverter
{
    public override bool CanConvertFromNull => true;

    public override bool CanConvertFrom(Type _type) => true;

    public override bool CanConvertTo(Type _from, Type _to) =>
        _to == typeof(int) || _to == typeof(bool) || _to == typeof(float) || _to == typeof(double);

    public override T Convert<T>(IBindingDataType _bindedValue)
    {
        if (ExSystemObject.TryCast(Convert(_bindedValue), out T value))
            return value;
        EngineLog.Warning($"Не удалось выполнить конвертацию значения привязки для {_bindedValue}");
        return default;
    }

    /// <summary>
    /// Whole numbers count from 1, but fractions only from 0.5: 0.4 gives false and 0.5 gives true.
    /// Text of spaces alone gives false.
    /// </summary>
    public static bool Convert(IBindingDataType _bindedValue) => _bindedValue switch
    {
        null => false,
        IBindingDataType<bool> flag => flag.Value,
        _ => _bindedValue.Value switch
        {
            bool flag => flag,
            int number => number > 0,
            float number => number >= 0.5f,
            double number => number >= 0.5,
            string text => !string.IsNullOrWhiteSpace(text),
            ICollection list => list.Count > 0,
            var other => EngineObject.IsAlive(other),
        },
    };

    /// <summary>
    /// Adding to a list changes its count but not the bound reference, so the list itself must be
    /// watched for the result to stay current.
    /// </summary>
    public override void OnBound(IBindingDataType _value, IBoundValue _binding, Action _callValueChanged) =>
        TrackCollectionChangedOnBound(_value, _binding, _callValueChanged);
}
