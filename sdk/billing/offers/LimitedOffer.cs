namespace Vantor.SDK;

/// <summary>The base of all kinds of offer. An offer ends only through <see cref="Deactivate"/>, and must still know its end time then.</summary>
public abstract class LimitedOffer<T> : ILimitedOffer where T : LimitedOfferOptions
{
    bool isActivated;

    public OfferData Data { get; set; }
    public int ID => Data == null ? -1 : Data.ID;
    public T Options => Data == null ? null : (T)Data.Options;
    public abstract long EndTime { get; }
    public int SecondsLeft => Clocks.SecondsTill(EndTime);

    public virtual bool IsAvailable() => true;
    public virtual bool IsActivated() => isActivated;
    public virtual void Init(OfferData offerData) => Data = offerData;
    public virtual void Deinit() => Data = null;
    public virtual void OnActivated() => isActivated = true;
    public virtual void OnDeactivated() => isActivated = false;
    public virtual void Deactivate() => OfferManager.Instance.DeactivateOffer(this);
    public virtual JsonObject Serialize() => [];
    public virtual void Deserialize(JsonObject data) { }

    /// <summary>Lets the offer end at its end time, or after that once no window is open. <see cref="Delay.RemoveQueue"/> cancels that.</summary>
    protected void QueueEnd() => Delay.CallInQueueLate(Deactivate, this, EndTime);
}
