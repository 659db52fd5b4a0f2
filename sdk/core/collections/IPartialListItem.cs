namespace Vantor.SDK;

/// <summary>Marks types that can be elements of a <see cref="PartialList{TSelf, TElement"/>}.</summary>
public interface IPartialListItem;
