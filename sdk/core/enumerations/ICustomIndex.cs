namespace Vantor.SDK;

/// <summary>Marks references to a static field by its name; see <see cref="CustomIndex{T"/>}.</summary>
public interface ICustomIndex;
