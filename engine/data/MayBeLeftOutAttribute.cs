namespace Vantor.Engine;

/// <summary>
/// Marks an object or a component that a layout may leave out. The field then holds a stand-in that is never active, so the code uses it without a test
/// for null, and nothing shows. A component that code adds gets no stand-ins, so that code must set these fields.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class MayBeLeftOutAttribute : Attribute;
