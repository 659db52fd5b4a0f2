namespace Vantor.SDK;

/// <summary>Base of the request to pay and of the request for its dialog.</summary>
public abstract class PaymentRequestBase<T> : Request<T> where T : PaymentRequestBase<T>
{
    /// <summary>How the spent items are shown.</summary>
    public DisplayType DisplayType { get; set; }

    /// <summary>An identifier for the dialog.</summary>
    public string HelperID { get; set; }

    /// <summary>The purpose of the payment, which the sender must carry among its tags.</summary>
    public PaymentTag Tag
    {
        get
        {
            var tags = Sender == null ? null : this;
            if (tags.FindTag<PaymentTag>() is { } tag)
                return tag;
            EngineLog.Error("Тег платёжки не найден в ISender");
            return tags.FindTag<SourceObjectTag>() != null ? new PaymentTag(nameof(SourceObjectTag)) : PaymentTag.Missing;
        }
    }

    public T SetDisplayType(DisplayType displayType)
    {
        DisplayType = displayType;
        return (T)this;
    }

    public T SetHelperID(string helperID)
    {
        HelperID = helperID;
        return (T)this;
    }
}
