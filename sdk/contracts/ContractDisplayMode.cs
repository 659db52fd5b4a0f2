namespace Vantor.SDK;

public enum ContractDisplayMode
{
    Default = 0,

    /// <summary>The contract is listed while it is still locked.</summary>
    AlwaysVisible = 1,
}
