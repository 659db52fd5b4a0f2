/*
 * Pairs set-up with tear-down; IRegistrable maps the two to Register and Unregister.
 */
namespace Vantor.SDK;

public interface IInitialize
{
    void Init();
    void DeInit();
}
