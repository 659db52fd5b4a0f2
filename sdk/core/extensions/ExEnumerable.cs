namespace Vantor.SDK;

/// <summary>
/// Snapshots and texts of sequences. The names are those of the platform's queries, the rules are not: do not import
/// both into one file.
/// </summary>
public static class ExEnumerable
{
    /// <summary>A list made at once, not a lazy sequence: see <see cref="SelectLinq"/>.</summary>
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
