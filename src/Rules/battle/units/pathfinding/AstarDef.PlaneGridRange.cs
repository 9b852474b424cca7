namespace Ostrel;

public static partial class AstarDef
{
    /// <summary>A piece of walkable ground: a rectangle of cells, or the circle inside it.</summary>
    public class PlaneGridRange
    {
        public int pid;
        public PlaneType type;
        public GridIndex fromIndex;
        public GridIndex toIndex;

        /// <summary>Centre and radius of a round plane; both zero for a rectangle.</summary>
        public V2 centerAt;
        public int radius;

        /// <summary>On the small map: the last character of the plane's name, the waypoint to which it leads.</summary>
        public char path_to_wp = '0';

        public PlaneGridRange(int pid, string name)
        {
            this.pid = pid;
            if (name == "PathToKing")
            {
                type = PlaneType.PathToKing;
            }
            else if (name == "MiddlePlane")
            {
                type = PlaneType.MiddlePlane;
            }
            else if (name == "ArmorPlane")
            {
                type = PlaneType.ArmorPlane;
            }
            else if (name.Contains("path_to_wp"))
            {
                path_to_wp = name[^1];
            }
            else if (name == "king_battle_room")
            {
                type = PlaneType.KingRoom1v1;
            }
            else if (name == "no_summon")
            {
                type = PlaneType.NoSummonPlane;
            }
        }

        /// <summary>The end column and row are outside.</summary>
        public bool contains(GridIndex cell) =>
            cell.x >= fromIndex.x && cell.x < toIndex.x && cell.z >= fromIndex.z && cell.z < toIndex.z;

        /// <summary>The end column and row are inside, as the armour and no-summon planes count.</summary>
        public bool containsWithEnds(GridIndex cell) =>
            cell.x >= fromIndex.x && cell.x <= toIndex.x && cell.z >= fromIndex.z && cell.z <= toIndex.z;
    }
}
