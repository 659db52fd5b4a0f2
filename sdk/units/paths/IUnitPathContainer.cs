namespace Vantor.SDK;

public interface IUnitPathContainer
{
    UnitPath Path { get; }
}
