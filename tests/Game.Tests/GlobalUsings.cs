global using System.Numerics;
global using Saltwing.Engine;
global using Saltwing.Tables;
global using Saltwing.Battle;
