namespace Vantor.SDK;

/// <summary>A window that names the ad tag of its video buttons.</summary>
public interface IAdActionIdProvider
{
    string AdActionId { get; }
}
