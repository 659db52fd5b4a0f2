namespace Vantor.SDK;

/// <summary>
/// Base of tags: `class PaymentTag : SenderTag&lt;PaymentTag&gt;`. Tags of one class are equal when their local keys are;
/// a sender holds at most one of equal tags.
/// </summary>
public abstract class SenderTag<T> : ISenderTag<SenderTag<T>> where T : SenderTag<T>
{
    public virtual int GetLocalKey() => 0;

    public bool Equals(SenderTag<T> _other) => _other is not null && _other.GetLocalKey() == GetLocalKey();

    public override bool Equals(object obj) => Equals(obj as SenderTag<T>);

    public override int GetHashCode() => ((ISenderTag)this).GetComparisonValue();

    /// <summary>The order is stable only within one run.</summary>
    public int CompareTo(object obj) => obj is SenderTag<T> other ? GetHashCode().CompareTo(other.GetHashCode()) : -1;
}
