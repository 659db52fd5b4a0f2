namespace Vantor.SDK;

/// <summary>One fact about a sender.</summary>
public interface ISenderTag
{
    /// <summary>Returns a value that is the same for equal tags.</summary>
    int GetComparisonValue() => GetType().GetHashCode();
}

/// <summary>A tag that is distinguished from others of its class by a key.</summary>
public interface ISenderTag<TSelf> : ISenderTag, IComparable, IEquatable<TSelf> where TSelf : ISenderTag<TSelf>
{
    int GetLocalKey() => 0;

    int ISenderTag.GetComparisonValue() => HashCode.Combine(typeof(TSelf), GetLocalKey());
}
