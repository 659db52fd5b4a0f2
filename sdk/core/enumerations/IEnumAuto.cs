namespace Vantor.SDK;

/// <summary>An enumeration that supplies members which it does not declare.</summary>
public interface IEnumAuto
{
    /// <summary>The value that belongs to a member field of that name.</summary>
    object GetValue(string _fieldName, object _currentValue);

    IEnumerable<KeyValuePair<string, object>> GetAutoValues();
}

public interface IEnumAuto<TValue> : IEnum<TValue>, IEnumAuto
{
    TValue GetValue(string _fieldName, TValue _currentValue);

    new IEnumerable<KeyValuePair<string, TValue>> GetAutoValues();

    object IEnumAuto.GetValue(string _fieldName, object _currentValue) => GetValue(_fieldName, (TValue)_currentValue);

    IEnumerable<KeyValuePair<string, object>> IEnumAuto.GetAutoValues()
    {
        foreach (var (name, value) in GetAutoValues())
            yield return new(name, value);
    }
}
