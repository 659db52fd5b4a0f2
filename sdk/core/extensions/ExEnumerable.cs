namespace Vantor.SDK;

/// <summary>Copies and formats sequences. The methods have the names of LINQ methods but other rules, so do not import both into one file.</summary>
public static class ExEnumerable
{
    /// <summary>Returns a list at once. For a lazy sequence, see <see cref="SelectLinq"/>.</summary>
    public static List<TResult> Select<TSource, TResult>(this IEnumerable<TSource> _source, Func<TSource, TResult> _selector)
    {
        var result = new List<TResult>();
        foreach (var item in _source)
            result.Add(_selector(item));
        return result;
    }

    public static IEnumerable<TResult> SelectLinq<TSource, TResult>(this IEnumerable<TSource> _source,
        Func<TSource, TResult> _selector) => System.Linq.Enumerable.Select(_source, _selector);

    /// <summary>Always a new list.</summary>
    public static List<T> ToList<T>(this IEnumerable<T> _source) => new(_source);

    public static T[] ToArray<T>(this IEnumerable<T> _source) => new List<T>(_source).ToArray();

    /// <summary>The texts of the elements, with ", " between them or each on its own line.</summary>
    public static string ToStringElements<T>(this IEnumerable<T> _source, bool _inline = false) =>
        _source == null ? "" : string.Join(_inline ? ", " : "\n", _source);
}
