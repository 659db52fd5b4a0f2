namespace Vantor.SDK;

/// <summary>An offer that runs for a while. Derive new kinds from <see cref="LimitedOffer{T}"/>.</summary>
public interface ILimitedOffer : ISerializable<JsonObject>, IGotID
{
    OfferData Data { get; }

    /// <summary>0 or less while it has no end.</summary>
    long EndTime { get; }

    /// <summary>Whether a new offer may start.</summary>
    bool IsAvailable();

    bool IsActivated();
    void Init(OfferData offerData);
    void Deinit();

    /// <summary>Called when it starts, and when it goes on after a load.</summary>
    void OnActivated();

    void OnDeactivated();
}
