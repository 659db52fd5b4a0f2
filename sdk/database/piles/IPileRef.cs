/*
 * Lets code read and set a reference without knowing T.
 */
namespace Vantor.SDK;

/// <summary>Any <see cref="PileRef{T}"/>.</summary>
public interface IPileRef
{
    string Key { get; set; }
    IPileEntryContent Data { get; set; }
}
