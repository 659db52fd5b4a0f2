namespace Vantor.Engine;

/// <summary>What every report of the ad network has in common.</summary>
public interface IAdEvent
{
    /// <summary>The format of the advertisement that it is about.</summary>
    AdFormat Format { get; }
}
