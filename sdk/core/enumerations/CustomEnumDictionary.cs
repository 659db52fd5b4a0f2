namespace Vantor.SDK;

/// <summary>The former name of <see cref="IEnumDictionary{TEnum, TValue, TResult}"/>.</summary>
public abstract class CustomEnumDictionary<TEnum, TValue, TResult> : IEnumDictionary<TEnum, TValue, TResult>
    where TEnum : IEnum<TValue>;
