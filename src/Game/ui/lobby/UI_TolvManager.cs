/*
 * Exposes a list of FreeTryMonsterHelper objects, reachable through a static instance.
 */
namespace Ostrel.Game;

public partial class UI_TolvManager : Component
{
    public static UI_TolvManager instance;

    public List<FreeTryMonsterHelper> allTryMonsterList;
}
