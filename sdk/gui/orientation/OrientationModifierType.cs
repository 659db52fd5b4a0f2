/*
 * Selects what OrientationSettings.Apply changes; None, the default value, ends in its error
 * branch.
 */
namespace Vantor.SDK;

public enum OrientationModifierType : byte { None, Off, On, Move, Resize, MovePivot, Rotation }
