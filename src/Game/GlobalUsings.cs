global using System.Globalization;
global using System.Numerics;
global using qxmsg;
global using Saltwing.Battle;
global using Saltwing.Engine;
global using Saltwing.Protocol;
global using Saltwing.Tables;
