namespace Vantor.SDK;

/// <summary>Marks the choices made by the name of a static field: see <see cref="CustomIndex{T}"/>.</summary>
public interface ICustomIndex;
